import {makeAutoObservable, runInAction} from 'mobx';
import {isSummerTime} from '../../../almanac/bazi/birthTime.ts';
import {readTime} from '../../../almanac/calendar/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {isAutoSavePaiPan, isEncodable, PaiPanTypeId} from '../paipan/index.ts';
import {isWhole, lacks, nobody, type Person, type PersonField} from './person/index.ts';

const RESULT = 'publicResultPage';

/** The birth from which a chart is drawn up. */
export class BirthForm {
  type: number;
  readonly person = nobody();
  /** The second one of a chart of two people. */
  other: Person | undefined;
  question = '';
  isUseSunTime = false;
  isyeziShi = false;
  /** From the first try to cast on, the fields say what they lack. */
  private isChecked = false;
  /** For a chart that is kept in any case, and isn't shown. */
  private readonly onKept: ((pid: number) => void) | undefined;

  constructor(type: number = PaiPanTypeId.bz, onKept?: (pid: number) => void) {
    this.type = type;
    this.onKept = onKept;
    makeAutoObservable<this, 'onKept'>(this, {onKept: false}, {autoBind: true});
  }

  setType(type: number) {
    this.type = type;
  }

  change(person: Person, given: Partial<Person>) {
    Object.assign(person, given);
  }

  setQuestion(text: string) {
    if (isEncodable(text)) this.question = text;
  }

  useSunTime(isOn: boolean) {
    this.isUseSunTime = isOn;
  }

  useLateZi(isOn: boolean) {
    this.isyeziShi = isOn;
  }

  withOther(isOn: boolean) {
    this.other = isOn ? nobody() : undefined;
  }

  /** The user's own birth, as long as the form doesn't hold it. */
  get ownBirth() {
    const {birthday = ''} = LoginContext.getLoginUser();
    // A day alone gives no pillar of the hour.
    const isWholeTime = birthday.length === '1990-06-15 07:20'.length && readTime(birthday) !== undefined;
    return isWholeTime && birthday !== this.person.time ? birthday : undefined;
  }

  takeOwn() {
    const {nickName: name, gender: sex = this.person.sex} = LoginContext.getLoginUser();
    Object.assign(this.person, {name, sex, time: this.ownBirth, isLunar: false});
  }

  get people() {
    return this.other && this.type === PaiPanTypeId.bz ? [this.person, this.other] : [this.person];
  }

  /** Only an hour that midnight parts can belong to either day. */
  get isAroundMidnight() {
    return this.people.some(({time}) => readTime(time)?.hour === 23);
  }

  get isInSummerTime() {
    return this.people.some(({time}) => isSummerTime(time));
  }

  /** Says what is wrong with a field, once it has been tried. */
  fault(person: Person, field: PersonField) {
    return this.isChecked ? lacks(person, field, this.isUseSunTime) : undefined;
  }

  async cast() {
    this.check();
    if (!this.people.every(person => isWhole(person, this.isUseSunTime))) return;
    if (!this.onKept) preloadPage(RESULT);
    const {person, question, isUseSunTime, isyeziShi} = this;
    const [, other] = this.people;
    const {name, sex, time, city} = person;
    const birth = {
      userName: name.trim(),
      sex,
      city,
      description: question.trim(),
      isUseSunTime,
      isyeziShi: Number(isyeziShi),
    };
    const autoSave = this.onKept !== undefined || (await isAutoSavePaiPan());
    const answer =
      this.type === PaiPanTypeId.bz
        ? await ask('bzPaipan', 'qigua', {...birth, bornTime: time, autoSave, ...secondOf(other)}, {busy: true})
        : await ask('zhiWeiAction', 'qigua', {...birth, theTime: time, autoSave}, {busy: true});
    runInAction(() => (this.isChecked = false));
    if (this.onKept) this.onKept(answer.pid);
    else await gotoCheck(RESULT, undefined, answer);
  }

  private check() {
    this.isChecked = true;
  }
}

const secondOf = (other: Person | undefined) =>
  other && {
    isHePan: true,
    hePanUserName: other.name.trim(),
    hePanSex: other.sex,
    hePanCity: other.city,
    hePanBornTime: other.time,
  };
