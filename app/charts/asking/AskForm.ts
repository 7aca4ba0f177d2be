import {makeAutoObservable, runInAction} from 'mobx';
import {minuteText, toMoment} from '../../../almanac/calendar/index.ts';
import {getAge} from '../../ground/shell/dates.ts';
import {t, readable} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {autoQigua, castChart, isEncodable, type LyCast, qiguaType, SexEnum} from '../paipan/index.ts';
import {categoryOf, DAY, isSpecial, LIFE, PHONE, YEAR} from './kinds.ts';

/** How a question of its own kind is put. */
export type Asking = {
  type1Id: number;
  type2Id?: number;
  title?: string;
  /** The usual question. People can write it in their own words instead. */
  subject?: string;
  buttonText?: string;
  /** Advice to read before one asks. */
  reminder?: readonly {value: string}[];
  /** Milliseconds from now to the day that is proposed. */
  addDateTime?: number;
};

type Given = {question: string; sex: number; phone: string; date: string};
type Faults = Partial<Record<keyof Given, string>>;

const RESULT = 'publicResultPage';
const PHONE_LENGTH = 11;

const text = (key: string) => t(`bus.asking.${key}`);
const timeText = (time = Date.now()) => minuteText(toMoment(time));
export const today = () => timeText().slice(0, 10);

/** A question about a phone number, a day, a year or a whole life, and how it becomes a chart. */
export class AskForm {
  readonly kind: number;
  given: Given;
  isCasting = false;
  /** From the first try on, the fields say what they lack. */
  private isChecked = false;
  private readonly asking: Asking;
  /** The cast that has no answer yet: sent again it keeps its time and its lines, and is the same chart. */
  private unanswered: LyCast | undefined;

  constructor(asking: Asking) {
    this.asking = asking;
    this.kind = asking.type1Id;
    const date = this.kind === DAY ? timeText(Date.now() + (asking.addDateTime ?? 0)).slice(0, 10) : '';
    this.given = {question: '', sex: SexEnum.secret, phone: '', date};
    makeAutoObservable<this, 'asking' | 'unanswered'>(
      this,
      {kind: false, asking: false, unanswered: false},
      {autoBind: true},
    );
  }

  change(given: Partial<Given>) {
    if (!Object.values(given).every(value => isEncodable(String(value)))) return;
    Object.assign(this.given, given);
    this.unanswered = undefined;
  }

  /** A pasted number may have blanks and dashes. */
  setPhone(typed: string) {
    this.change({phone: typed.replaceAll(/\D/g, '').slice(0, PHONE_LENGTH)});
  }

  private get lacking(): Faults {
    const {kind} = this;
    const {sex, phone, date} = this.given;
    return {
      ...(isSpecial(kind) && sex === SexEnum.secret && {sex: text('noSex')}),
      ...(kind === PHONE && phone.length < PHONE_LENGTH && {phone: text(phone ? 'shortPhone' : 'noPhone')}),
      ...(kind === LIFE && !date && {date: text('noBirth')}),
      ...(kind === DAY && date < today() && {date: text('pastDay')}),
    };
  }

  get faults(): Faults {
    return this.isChecked ? this.lacking : {};
  }

  /** The button of the form. */
  async ask() {
    this.isChecked = true;
    if (Object.keys(this.lacking).length || this.isCasting) return;
    if (!(await loggedIn(text('login')))) return;
    if (this.kind === YEAR) await this.tossCoins();
    else if (isSpecial(this.kind)) await this.cast();
    // A link may ask about something without a form of its own. Then the user chooses how it is cast.
    else await gotoCheck('qiuCeGuide', undefined, {type1Id: this.kind, desc: this.question});
  }

  private async cast() {
    preloadPage(RESULT);
    const {first, second} = this.category;
    const {sex, date} = this.given;
    // Masters want to know the age, and the day of birth tells it.
    const age = this.kind === LIFE ? getAge(date) : 0;
    const asked = {type1: first.value, type2: second.value, sex, age, description: this.question};
    this.unanswered ??= {...this.method, ...asked};
    this.isCasting = true;
    const outcome = await castChart({...this.unanswered, autoSave: true});
    runInAction(() => (this.isCasting = false));
    if (outcome.end !== 'failed') this.unanswered = undefined;
    if (outcome.end === 'cast') await gotoCheck(RESULT, undefined, outcome.answer);
  }

  private get question() {
    const question = this.given.question.trim() || readable(this.asking.subject || text('title'), true);
    // The chart itself is that of the present moment, and doesn't tell which day is meant.
    return this.kind === DAY ? `${question}(${this.given.date}运势)` : question;
  }

  private get category() {
    return categoryOf(this.kind, this.asking.type2Id);
  }

  private get method(): Pick<LyCast, 'qigua' | 'qiguaData' | 'inputTime'> {
    const {phone, date} = this.given;
    if (this.kind === LIFE) return {qigua: qiguaType.TIME, qiguaData: '', inputTime: `${date} 00:00`};
    const inputTime = timeText();
    if (this.kind === DAY) return {qigua: qiguaType.AUTOMATED, qiguaData: autoQigua(), inputTime};
    return {qigua: qiguaType.SINGULAR, qiguaData: phone, inputTime};
  }

  private async tossCoins() {
    const {first, second} = this.category;
    await gotoCheck('page_yaoGua', undefined, {
      type1Id: first.value,
      type1Name: first.name,
      type2Id: second.value,
      type2Name: second.name,
      desc: this.question,
      text: '',
      sex: this.given.sex,
    });
  }
}
