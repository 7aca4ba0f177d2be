import {makeAutoObservable} from 'mobx';
import {isAge} from '../../../../almanac/age.ts';
import {typeNames} from '../../../../almanac/liuyao/typeData.ts';
import {isSendable, SexEnum, sexNames} from '../../paipan/index.ts';
import {t} from '../../../ground/shell/I18n.ts';

export type Need = 'sex' | 'age';

/** What is asked and for whom, while somebody writes it. Blanks at the ends count for nothing, but may be typed. */
export class QuestionForm {
  private written = {description: '', name: '', profession: '', myDescribe: ''};
  sex: number = SexEnum.secret;
  /** 0 for not given */
  age = 0;
  /** Category and sub-category, or nothing. */
  typeIds: readonly number[] = [];
  private isChecked = false;
  /** The fields that it asks for besides the question. */
  readonly needs: readonly Need[];

  constructor(needs: readonly Need[] = []) {
    this.needs = needs;
    makeAutoObservable(this, {needs: false}, {autoBind: true});
  }

  get description() {
    return this.written.description.trim();
  }

  get name() {
    return this.written.name.trim();
  }

  get profession() {
    return this.written.profession.trim();
  }

  get myDescribe() {
    return this.written.myDescribe.trim();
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

  checkProfession(text: string) {
    if (isSendable(text)) this.written.profession = text;
  }

  checkDescribe(text: string) {
    if (isSendable(text)) this.written.myDescribe = text;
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
    return this.isComplete;
  }

  private get missing() {
    const {needs, description, sexName, age} = this;
    const isAgeMissing = age ? !isAge(age) : needs.includes('age');
    return {description: !description, sex: needs.includes('sex') && !sexName, age: isAgeMissing};
  }

  get isComplete() {
    return !Object.values(this.missing).includes(true);
  }

  /** Says what is wrong with each field, from the first try to go on. */
  get errors() {
    const {isChecked, missing} = this;
    return {
      description: isChecked && missing.description && t('bus.checkPaiPanModal.descriptionAlert'),
      sex: isChecked && missing.sex && t('bus.release.releaseProcess.complete.noSex'),
      age: isChecked && missing.age && (this.age ? '请填写正确的年龄' : t('bus.release.releaseProcess.complete.noAge')),
    };
  }
}
