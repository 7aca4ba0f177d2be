import {makeAutoObservable, runInAction} from 'mobx';
import {isWhole, lacks, nobody, type Person, type PersonField} from '../../charts/births/person/index.ts';
import {coinsOf} from '../../ground/kit/money.ts';
import {ask} from '../../ground/network/ask.ts';
import {router} from '../../ground/shell/router.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {COINS, payFor} from '../payments/index.ts';
import {kinds} from './kinds.ts';

export type FortuneKind = keyof typeof kinds;

/** The entries for a report: a birth, and the year, name or number that it is about. */
export class FortuneForm {
  readonly kind: FortuneKind;
  readonly person: Person;
  about = '';
  /** The words below the field that `about` is written in. */
  problem = '';
  private isChecked = false;

  constructor(kind: FortuneKind) {
    this.kind = kind;
    // Most ask about themselves.
    const {gender, birthday} = LoginContext.getLoginUser();
    this.person = {...nobody(), ...(gender && {sex: gender}), time: birthday?.length === TIME ? birthday : ''};
    if (kind === 'year') this.about = String(new Date().getFullYear());
    makeAutoObservable(this, {kind: false}, {autoBind: true});
  }

  change(given: Partial<Person>) {
    Object.assign(this.person, given);
  }

  write(about: string) {
    this.about = about;
    this.problem = '';
  }

  fault(field: PersonField) {
    return this.isChecked ? lacks(this.person, field, false) : undefined;
  }

  /** Leads to the report: at once where it costs nothing, else when it has been paid. */
  async get(price: number) {
    const {kind, person, about} = this;
    const {wrong, pattern} = kinds[kind];
    runInAction(() => {
      this.isChecked = true;
      this.problem = pattern && !pattern.test(about.trim()) ? wrong : '';
    });
    if (!isWhole(person) || this.problem) return;
    const {sex, time: bornTime} = person;
    const asked = await ask('vipAction', 'askReport', {kind, about, sex, bornTime}, {busy: true}).catch(
      () => undefined,
    );
    if (!asked) return;
    if (!asked.isOpen && !(await pay(asked.id, kinds[kind].title, price))) return;
    router.replace('fortunePage', {id: asked.id});
  }
}

/** "1990-06-15 07:20": a day alone gives no pillar of the hour. */
const TIME = 16;

async function pay(goodsId: number, orderName: string, price: number) {
  const payData = {goodsId, orderName, orderPrice: coinsOf(price)};
  const {end} = await payFor({busType: 'FortuneBus', payData, appointPayMethodKeys: [COINS]});
  return end === 'paid';
}
