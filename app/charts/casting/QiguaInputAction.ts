import {makeAutoObservable} from 'mobx';
import {
  type CastingInput,
  isSendable,
  lyTypeData,
  qiguaType,
  QiguaStore,
  SexEnum,
  timeCheckNow,
} from '../paipan/index.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import type {DatePickerHandle} from './inputs/index.ts';
import {isLunarDate, nowText} from './inputs/dates.ts';

const MINUTE = 60_000;

/** What the page gives the question form. */
export type QiguaInputProps = {
  qigua?: number;
  qiguaTime?: string;
  /** 0 solar, anything else lunar */
  dateType?: number;
  isLeapMonth?: boolean;
  /** The form is to take `qiguaTime` into its date picker. */
  isUpdateDate?: boolean;
  description?: string;
  sex?: number;
  type1?: number;
  type2?: number;
  /** Hears of every change of the time. The last argument is true when the time itself changed. */
  timeCallbackValue(time: string, dateType: 0 | 1, isLeapMonth: boolean, isUpdate?: boolean): void;
  callbackQiguaType(qigua: number, description: string): void;
};

/** The question, what it is about, its time and the method of its cast. */
export class QiguaInputAction {
  /** With the blanks that are still being typed; the store keeps the question without them. */
  typed: string;
  userName = '';
  sex: number;
  type1: number;
  type2: number;
  /** Where the first-level category stands in its list. */
  index = 0;
  qigua: number;
  /** True for the lunar calendar. */
  dateType: boolean;
  isLeapMonth: boolean;
  showDescError = false;
  /** Until the user gives a time, it is the present one. */
  isTimeGiven: boolean;

  /** Its time is the one that counts. */
  datePicker: DatePickerHandle | null = null;
  private host: QiguaInputProps;

  constructor(host: QiguaInputProps) {
    this.host = host;
    this.typed = host.description ?? '';
    this.sex = host.sex ?? SexEnum.secret;
    this.type1 = host.type1 ?? 0;
    this.type2 = host.type2 ?? 0;
    this.qigua = host.qigua || qiguaType.APPOINTED;
    this.dateType = host.dateType !== 0;
    this.isLeapMonth = host.isLeapMonth ?? false;
    this.isTimeGiven = this.dateType || (host.isUpdateDate === true && host.qiguaTime !== nowText());
    makeAutoObservable<this, 'host'>(this, {host: false, datePicker: false}, {autoBind: true});
  }

  follow(host: QiguaInputProps) {
    this.host = host;
  }

  setDatePicker(picker: DatePickerHandle | null) {
    this.datePicker = picker;
  }

  /** The question may also be written on the page of its description. */
  get question() {
    return this.typed.trim() === QiguaStore.description ? this.typed : QiguaStore.description;
  }

  onChangeChenke(text: string) {
    const question = text.trim();
    this.showDescError = !isSendable(question);
    if (this.showDescError) return;
    this.typed = text;
    QiguaStore.set(question);
  }

  /** Takes what the page has changed. */
  receiveProps({qigua, qiguaTime, dateType, isLeapMonth, isUpdateDate}: Partial<QiguaInputProps>) {
    if (qigua) this.qigua = qigua;
    if (dateType !== undefined) this.dateType = dateType !== 0;
    if (isLeapMonth !== undefined) this.isLeapMonth = isLeapMonth;
    if (isUpdateDate && qiguaTime) this.updateDate(qiguaTime);
  }

  onTimePickerChange(time: string) {
    if (timeCheckNow(time, this.dateType)) Log.warn(t('bus.qigua.timeTips'));
    this.isTimeGiven = this.dateType || time !== nowText();
    this.host.timeCallbackValue(time, this.dateType ? 1 : 0, this.isLeapMonth, true);
  }

  /** The digits stay: they are read in the other calendar from now on. */
  changeLunar() {
    this.dateType = !this.dateType;
    if (!this.dateType) this.isLeapMonth = false;
    this.reportCalendar();
  }

  changeLeap(list?: readonly {checked: boolean}[]) {
    this.isLeapMonth = list ? (list[0]?.checked ?? false) : !this.isLeapMonth;
    this.reportCalendar();
  }

  changeQiguaType(qigua: number) {
    this.qigua = qigua;
    this.host.callbackQiguaType(qigua, QiguaStore.description);
  }

  _onFirstPickerChange(type1: number, index: number) {
    this.index = index;
    this.type1 = type1;
    this.type2 = lyTypeData[index].values[0].value;
  }

  _onSecendPickerChange(type2: number, _index?: number) {
    this.type2 = type2;
  }

  setSex(sex: number) {
    this.sex = sex;
  }

  /** Takes a time as if it had been picked. */
  perpetualCalendarCallback(time: string) {
    this.onTimePickerChange(time);
    this.updateDate(time);
  }

  /** Back to the present minute. */
  resetTime() {
    this.dateType = false;
    this.isLeapMonth = false;
    Log.warn(t('bus.qigua.timeReset'));
    this.perpetualCalendarCallback(nowText());
  }

  /** A chart belongs to the minute of its cast: an hour or a day may end while the coins are tossed. Stops when the answer is called. */
  runClock() {
    let next: ReturnType<typeof setTimeout>;
    const tick = () => {
      this.followClock();
      next = setTimeout(tick, MINUTE - (Date.now() % MINUTE));
    };
    tick();
    return () => clearTimeout(next);
  }

  /** A time that nobody gave is not left standing. */
  followClock() {
    if (this.isTimeGiven) return;
    const now = nowText();
    this.updateDate(now);
    this.host.timeCallbackValue(now, 0, false);
  }

  /** The cast of this minute has failed: whenever it is sent again, it is still the same chart. */
  keepTime(time: string) {
    this.updateDate(time);
    this.reportCalendar();
  }

  /** Nothing, after a word, when there is no such day. */
  getInputData(): CastingInput | undefined {
    const {userName, sex, type1, type2, qigua, dateType, isLeapMonth} = this;
    const inputTime = this.datePicker?.timeInput ?? nowText();
    if (dateType && !isLunarDate(inputTime, isLeapMonth)) {
      Log.warn(t('bus.qigua.qiguaInput.nlTimeError'));
      return undefined;
    }
    return {
      description: QiguaStore.description,
      userName,
      sex,
      type1,
      type2,
      inputTime,
      dateType: dateType ? 1 : 0,
      isLeapMonth: dateType && isLeapMonth,
      qigua,
    };
  }

  private reportCalendar() {
    this.isTimeGiven = true;
    const time = this.datePicker?.timeInput ?? nowText();
    this.host.timeCallbackValue(time, this.dateType ? 1 : 0, this.isLeapMonth);
  }

  private updateDate(time: string) {
    const {datePicker, dateType, isLeapMonth} = this;
    if (!datePicker) return;
    const isNew = datePicker.timeInput !== time;
    if (isNew && !datePicker.updateDate(time, {isLunar: dateType, isLeapMonth}))
      return Log.warn(t('bus.qigua.qiguaInput.nlTimeError'));
    const isNow = !dateType && time === nowText();
    if (isNew || isNow) this.isTimeGiven = !isNow;
  }
}
