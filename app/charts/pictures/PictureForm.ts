/*
 * Keeps the answers of a picture question as MobX state and turns them into a chart. The setters
 * feed the fields, and the faults are derived from fields and pictures, but stay empty until the
 * first cast has checked them; from then on they follow every edit. A cast runs in a fixed order:
 * check, login and phone, upload, request. It ends with the chart, or with undefined wherever it
 * stopped.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {isAge} from '../../../almanac/age.ts';
import {ask} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {MediaList} from '../../ground/media/index.ts';
import {Log} from '../../ground/shell/Log.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {AdvertStatisticManager} from '../../entrance/adverts/index.ts';
import {isEncodable, phoneBound, SexEnum, ShanCeStatisticManager} from '../paipan/index.ts';
import {kindOf, XsPaiPanUtil} from './kinds.ts';
import {readable} from '../../ground/shell/I18n.ts';

const CATEGORY = 20001;

/** A question about pictures, until it has its chart. */
export class PictureForm {
  readonly type2Id: number;
  readonly pictures = new MediaList();
  desc: string;
  sex: number = SexEnum.secret;
  age = '';
  direction = '';
  completeTime = '';
  isCast = false;
  private isChecked = false;

  constructor(type2Id: number) {
    this.type2Id = type2Id;
    this.desc = readable(kindOf(type2Id).question, true);
    // autoBind lets the page hand over setters such as form.setAge as bare callbacks.
    makeAutoObservable(this, {type2Id: false, pictures: false}, {autoBind: true});
  }

  get isHuXing() {
    return XsPaiPanUtil.isHuXing(this.type2Id);
  }

  setDesc(text: string) {
    if (isEncodable(text)) this.desc = text;
  }

  setSex(sex: number) {
    this.sex = sex;
  }

  setAge(text: string) {
    // Takes up to three digits or an empty text; anything else leaves the former age standing.
    // Whether the number is a possible age is only told by the faults.
    if (/^\d{0,3}$/.test(text)) this.age = text;
  }

  setDirection(direction: string) {
    this.direction = direction;
  }

  setCompleteTime(date: string) {
    this.completeTime = date;
  }

  get faults() {
    if (!this.isChecked) return {};
    return {
      desc: this.desc.trim() ? undefined : '请写下想问的事',
      sex: this.isHuXing || this.sex !== SexEnum.secret ? undefined : '请选择性别',
      age: this.isHuXing || isAge(Number(this.age)) ? undefined : this.age ? '请填写正确的年龄' : '请填写年龄',
      pictures: this.pictures.medias.length ? undefined : '请先添加照片',
    };
  }

  /** Answers the chart that is made of it; nothing while something is missing or went wrong, which the user has been told. */
  async cast() {
    this.check();
    if (Object.values(this.faults).some(Boolean)) return undefined;
    // Pictures travel for long, so everything else that is missing is asked for before.
    if (!(await loggedIn('登录后上传照片')) || !(await phoneBound())) return undefined;
    const {desc, sex, age, direction, completeTime, type2Id} = this;
    // A floor plan asks for no age, so its empty text is sent as 0.
    const asked = {description: desc.trim(), sex, age: Number(age), direction, completeTime};
    // The sex picks the category within a kind: 20003 with SexEnum.woman becomes 20004. A category
    // outside the known kinds has no such pair and is sent unchanged.
    const type2 = XsPaiPanUtil.getXsPanType2ByType2AndSex(type2Id, sex) ?? type2Id;
    try {
      // After a failure the same pictures make the same chart.
      const ids = await this.pictures.bring('xs');
      const sent = {...asked, type1: CATEGORY, type2, input: ids.join(',')};
      const chart = await ask('xsPaipan', 'qigua', sent, {busy: true, tells: false});
      ShanCeStatisticManager.createPaiPanEvent();
      AdvertStatisticManager.createPaiPanEvent();
      // After an await the code no longer runs inside the MobX action, so the change needs one of
      // its own. It comes before the chart is returned, so the page knows of the cast before it is
      // replaced.
      runInAction(() => (this.isCast = true));
      return chart;
    } catch (error) {
      if (!isCancelled(error)) Log.warn((error instanceof Error && error.message) || '没有上传成功，请稍后再试');
      return undefined;
    }
  }

  private check() {
    this.isChecked = true;
  }
}
