import {makeAutoObservable} from 'mobx';
import {dateText, fieldsOf, isDate, lunarName, monthDays, nowText} from './dates.ts';

export type DateSettings = {
  /** Receives every chosen time: "YYYY-MM-DD HH:mm", or the date and a blank where the hour is left out. */
  timeCallbackValue(time: string): void;
  isLunar?: boolean;
  /** The chosen lunar month is the leap month. The text of a time doesn't tell. */
  isLeapMonth?: boolean;
  /** The panel offers both calendars. */
  isShowLunar?: boolean;
  /** Lunar months, days and hours have their names. */
  isShowLunarText?: boolean;
  onTypeChange?(isLunar: boolean): void;
  /** Hears which boxes are ticked: the one of the leap month, or none. */
  onLeapMonthChange?(list: {selectId: number; name: string; checked: boolean}[]): void;
  /** A date without a time. */
  isHiddenHour?: boolean;
  /** Used in place of the present moment. */
  currentdate?: string;
  /** Shown until something is chosen. */
  initalText?: string;
  /** Takes the present moment whenever the app comes back to the foreground. */
  isUpdateDate?: boolean;
  /** "YYYY-MM-DD" */
  minDate?: string;
  maxDate?: string;
};

/** The time of a date field. */
export class DateField {
  timeInput: string;
  /** Where the wheels of a panel were left that was closed without a choice. */
  turned: string | undefined;
  /** As the owner gave them last. */
  settings: DateSettings;
  private isUntouched = true;

  constructor(settings: DateSettings, time?: string) {
    this.settings = settings;
    this.timeInput = time ?? this.now;
    makeAutoObservable(this, {settings: false}, {autoBind: true});
  }

  follow(settings: DateSettings) {
    this.settings = settings;
  }

  turn(time: string) {
    this.turned = time;
  }

  /** What the field says. */
  textOf({isLunar, isShowLunarText, isLeapMonth, isHiddenHour, initalText}: DateSettings) {
    if (this.isUntouched && initalText !== undefined) return initalText;
    if (!isLunar || !isShowLunarText) return this.timeInput;
    // A day 31 that was left over from the other calendar has no name.
    if (fieldsOf(this.timeInput)[2] > 30) return this.timeInput;
    return lunarName(this.timeInput, {isLeap: isLeapMonth, withHour: !isHiddenHour});
  }

  /** Takes a time that was not chosen here, and tells nobody. False for one that doesn't exist in its calendar. */
  updateDate(time: string, {isLunar = false, isLeapMonth = false}: Partial<DateSettings> = this.settings) {
    if (!isDate(time, isLunar, isLeapMonth)) return false;
    this.take(time);
    return true;
  }

  /** A choice of the panel. */
  submitDate(time: string) {
    this.take(time);
    this.settings.timeCallbackValue(time);
  }

  /** The app is in the foreground again. */
  refresh() {
    if (!this.settings.isUpdateDate) return;
    const {now} = this;
    this.updateDate(now);
    this.settings.timeCallbackValue(now);
  }

  getCurrentHours() {
    return this.timeInput.slice(11);
  }

  getCurrentMonth(year: number, month: number) {
    const {isLunar = false, isLeapMonth = false} = this.settings;
    return monthDays(year, month, {isLunar, isLeap: isLeapMonth});
  }

  private take(time: string) {
    this.timeInput = time;
    this.turned = undefined;
    this.isUntouched = false;
  }

  private get now() {
    const now = this.settings.currentdate ?? nowText();
    return this.settings.isHiddenHour ? `${dateText(fieldsOf(now))} ` : now;
  }
}
