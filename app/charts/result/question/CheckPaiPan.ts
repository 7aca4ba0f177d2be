import {makeAutoObservable} from 'mobx';
import {SexEnum} from '../../paipan/index.ts';
import {QuestionForm} from './QuestionForm.ts';

/** Stands for "not asked about", as null does for texts. */
export const NO_CHECK = -100;

/** What a chart holds of its question so far. */
export type Checks = {
  description?: string | null;
  type1?: number;
  type2?: number;
  name?: string | null;
  sex?: number;
  age?: number | null;
};

type FullData = Pick<QuestionForm, 'description' | 'name' | 'sex' | 'age' | 'sexName'> & {
  type1?: number;
  type2?: number;
  type1Name?: string;
  type2Name?: string;
};
export type CheckAnswer = FullData | {closeModal: 'through'};

export const isClosed = (answer: CheckAnswer): answer is {closeModal: 'through'} => 'closeModal' in answer;

/** Opens by itself when something is missing, and keeps what was written from one opening to the next. */
export class CheckPaiPan {
  showModal = false;
  readonly form = new QuestionForm();
  private asksType = false;

  constructor() {
    makeAutoObservable(this, {form: false}, {autoBind: true});
  }

  receive({description, type1 = NO_CHECK, type2 = NO_CHECK, name, sex, age}: Checks) {
    const {form} = this;
    this.asksType = type1 >= 0 && type2 >= -1;
    if (description === '' || type1 === 0 || name === '' || sex === SexEnum.secret) this.showModal = true;

    if (description && !form.description) form.checkTitle(description);
    if (type1 > 0) form.onTypeSelected([type1, type2 >= -1 ? type2 : 0]);
    if (name && !form.name) form.checkName(name);
    if ((sex === SexEnum.man || sex === SexEnum.woman) && form.sex === SexEnum.secret) form.setSex(sex);
    if (age !== undefined) form.setAge(Math.max(age ?? 0, 0));
  }

  /** The written question; nothing while it is missing. */
  submit(): FullData | undefined {
    const {form} = this;
    if (!form.beforeSubmit()) return undefined;
    this.showModal = false;
    const {description, name, sex, age, sexName, typeIds} = form;
    const short = {description, name, sex, age, sexName};
    return this.asksType ? {...short, type1: typeIds[0] ?? 0, type2: typeIds[1] ?? 0, ...form.typeNames} : short;
  }

  close(): CheckAnswer {
    this.showModal = false;
    return {closeModal: 'through'};
  }
}
