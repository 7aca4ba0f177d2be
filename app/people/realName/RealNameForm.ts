/*
 * Keeps the typed name, number, consent and two photo lists, and sends them as one proof. A change
 * through set clears the faults; submit then checks the photos, uploads front and reverse in turn,
 * and sends the trimmed texts with both results.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {MediaList} from '../../ground/media/index.ts';
import {ask, type Refused} from '../../ground/network/ask.ts';
import {Toast} from '../../ground/shell/Toast.ts';

type Faults = {certName?: string; certNo?: string; photos?: string};

/** What somebody has filled in to prove who they are. */
export class RealNameForm {
  name = '';
  number = '';
  hasAgreed = false;
  faults: Faults = {};
  readonly front = new MediaList();
  readonly reverse = new MediaList();

  constructor() {
    makeAutoObservable(this, {front: false, reverse: false});
  }

  get isFilled() {
    return Boolean(this.name.trim() && this.number.trim() && this.hasAgreed);
  }

  set(changed: Partial<Pick<RealNameForm, 'name' | 'number' | 'hasAgreed'>>) {
    Object.assign(this, changed);
    this.faults = {};
  }

  /** Answers whether the service has taken it. Both photos are sent anew each time: either may have been changed since. */
  async submit() {
    // Only the photos are checked here. Name, number and consent are covered by isFilled, which
    // submit does not ask.
    const isMissing = !this.front.getLength() || !this.reverse.getLength();
    this.faults = isMissing ? {photos: '请拍下证件的正面和反面'} : {};
    if (isMissing) return false;
    try {
      const [frontImg] = await this.front.upload('verify');
      const [reverseImg] = await this.reverse.upload('verify');
      const proof = {certName: this.name.trim(), certNo: this.number.trim(), imgInfo: {frontImg, reverseImg}};
      await ask('realNameController', 'saveImgVerifyData', proof, {busy: true, tells: false});
      return true;
    } catch (failure) {
      // A cancelled request ends quietly: no fault is set and no toast appears.
      if (isCancelled(failure)) return false;
      const {message, data} = failure as Refused;
      const {field} = (data ?? {}) as {field?: keyof Faults};
      // The code after an await runs outside the action that MobX wraps around submit, so this
      // write needs an action of its own.
      if (field) runInAction(() => (this.faults = {[field]: message}));
      else Toast.show(message || '没有提交成功，请检查网络');
      return false;
    }
  }
}
