import {makeAutoObservable, runInAction} from 'mobx';
import type {Refused} from '../network/ask.ts';
import {isCancelled} from '../network/sendForm.ts';
import {Toast} from '../shell/Toast.ts';

/** The values of a form that the service checks. If a refusal names a `CheckedField`, its words stand under that field. */
export class CheckedForm<Values extends object> {
  values: Values;
  faults: Partial<Record<string, string>> = {};
  /** The fields that can show what is wrong with them. */
  readonly fields = new Set<string>();

  constructor(values: Values) {
    this.values = values;
    makeAutoObservable(this, {fields: false});
  }

  set(changed: Partial<Values>) {
    this.values = {...this.values, ...changed};
    for (const field of Object.keys(changed)) delete this.faults[field];
  }

  /** `send` asks with `tells: false`. Answers whether the service has taken it. */
  async submit(send: (values: Values) => Promise<unknown>) {
    this.faults = {};
    try {
      await send(this.values);
      return true;
    } catch (failure) {
      if (isCancelled(failure)) return false;
      const {message, data} = failure as Refused;
      const field: string = data?.field ?? '';
      if (this.fields.has(field)) runInAction(() => (this.faults = {[field]: message}));
      else Toast.show(message || '没有提交成功，请检查网络');
      return false;
    }
  }
}
