import {makeAutoObservable} from 'mobx';
import {hourBranch, lunarDayText, lunarOf, toMoment, BRANCHES, readTime} from '../../../almanac/calendar/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {Log} from '../../ground/shell/Log.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {nowText} from '../inputs/index.ts';
import {isAutoSavePaiPan, isEncodable, type PaiPanPage, PaiPanService, QmTimeType, QmType} from '../paipan/index.ts';

const RESULT = 'publicResultPage';
const FAILED = '起局没有成功，请稍后再试';

/** The entries from which a qimen chart is cast. */
export class QmQiuCeVm {
  qmType: number = QmType.SHI_JIA;
  timeType: number = QmTimeType.WEN_SHI;
  desc = '';
  isLunar = false;
  /** Chosen by the user; until then the form follows the clock. */
  private chosen: string | undefined;

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true});
  }

  /** Always a civil time, in whatever calendar it is read. */
  get time() {
    return this.chosen ?? nowText();
  }

  get isNow() {
    return this.chosen === undefined;
  }

  /** The same moment in the other calendar, with its double hour. */
  get otherCalendar() {
    const moment = readTime(this.time) ?? toMoment(Date.now());
    const hour = `${BRANCHES[hourBranch(moment.hour)]}时`;
    return this.isLunar ? `${this.time} ${hour}` : `${lunarDayText(lunarOf(moment))} ${hour}`;
  }

  updateQmType(qmType: number) {
    this.qmType = qmType;
  }

  onChangeDesc(text: string) {
    if (isEncodable(text)) this.desc = text;
  }

  onSelectedTime(time: string, isLunar: boolean) {
    this.chosen = time;
    this.isLunar = isLunar;
  }

  readIn(isLunar: boolean) {
    this.isLunar = isLunar;
  }

  /** Back to the clock's time, which is told in the civil calendar. */
  reset() {
    this.chosen = undefined;
    this.isLunar = false;
  }

  onSelectedTimeType(timeType: number) {
    this.timeType = timeType;
  }

  /** Casts the chart and opens it. */
  async qigua() {
    const {desc, time, timeType, qmType: qiGua} = this;
    if (!(await loggedIn('登录后起局'))) return;
    preloadPage(RESULT);
    const autoSave = await isAutoSavePaiPan();
    const asked = {desc: desc.trim(), time, isLunar: false, isLeapMonth: false, timeType, qiGua, autoSave};
    const {data} = await ask('qmPaiPan', 'qiGua', asked, {busy: true});
    const page = typeof data === 'number' ? await PaiPanService.getPaiPanData(data, true) : (data as PaiPanPage);
    // The chart is kept by now: casting again makes no second one.
    if (page) await gotoCheck(RESULT, undefined, page);
    else Log.warn(FAILED);
  }
}
