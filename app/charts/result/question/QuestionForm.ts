import {makeAutoObservable} from 'mobx';
import {typeNames} from '../../../../almanac/liuyao/typeData.ts';
import {isSendable, SexEnum, sexNames} from '../../paipan/index.ts';
import {t} from '../../../ground/shell/I18n.ts';

/** What is asked and for whom, while somebody writes it. Blanks at the ends count for nothing, but may be typed. */
export class QuestionForm {
  private written = {description: '', name: ''};
  sex: number = SexEnum.secret;
  /** 0 for not given */
  age = 0;
  /** Category and sub-category, or nothing. */
  typeIds: readonly number[] = [];
  private isChecked = false;

  constructor() {
    makeAutoObservable(this, undefined, {autoBind: true});
  }

  get description() {
    return this.written.description.trim();
  }

  get name() {
    return this.written.name.trim();
  }

  get texts() {
    return this.written;
  }

  get sexName() {
    return sexNames[this.sex] ?? '';
  }

  get typeNames() {
    return typeNames(this.typeIds[0] ?? 0, this.typeIds[1] ?? 0);
  }

  checkTitle(text: string) {
    if (isSendable(text)) this.written.description = text;
  }

  checkName(text: string) {
    if (isSendable(text)) this.written.name = text;
  }

  setSex(sex: number) {
    this.sex = sex;
  }

  /** Takes digits only. */
  checkAge(text: string) {
    if (/^\d*$/.test(text)) this.age = Number(text);
  }

  setAge(age: number) {
    this.age = age;
  }

  onTypeSelected(ids: readonly number[]) {
    this.typeIds = ids;
  }

  /** A chart without a question can't be answered. */
  beforeSubmit() {
    this.isChecked = true;
    return this.description !== '';
  }

  /** What is wrong with the question, from the first try to go on without one. */
  get error() {
    return this.isChecked && !this.description ? t('bus.checkPaiPanModal.descriptionAlert') : '';
  }
}
