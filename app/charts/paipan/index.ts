/**
 * Gathers what the rest of the app may use of the charts into one entry, grouped by who needs it,
 * and adds the data types of three pages to the app's `Pages`. The interface merges with the one
 * in `pages.ts`, so navigation to these names is checked against the shapes given here.
 * `initCharts` is the export that sets up texts, powers and listeners. Modules exported with `*`
 * make each new export of theirs public at once, and a name that two of them share would be a
 * conflict.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** Puts a saved chart to masters for a reward. */
    releasePage: {paipanId: number};
    /**
     * Both ids are optional. Mind the spelling: `paiPanId` here, but `paipanId` on `releasePage`.
     */
    releaseResultPage: {
      paiPanId?: number;
      orderId?: number;
      /** The reward ran already, and has grown. */
      isRaised?: boolean;
    };
    /**
     * `void` marks a page that is opened without data.
     */
    chooseFeatures: void;
  }
}

// Charts, for the whole app.
export {initCharts} from './initCharts.ts';
export * from './chart.ts';
export {type CardAnswer, PaiPanService} from './PaiPanService.ts';
export {forgetNeeds, keepNeed, withNeed} from './unsavedNeed.ts';
export {checkPhoneBind, needsPhone, phoneBound} from './checkPhoneBind.ts';

// Kinds, categories and names.
export * from './enumerations.ts';
export * from './QmQiuCeModel.ts';
export {lyTypeData, typeData, typeDataTitle} from '../../../almanac/liuyao/typeData.ts';
export {autoQigua, divineNameData} from '../../../almanac/liuyao/index.ts';
export {ShanCeStatisticManager} from './ShanCeStatisticManager.ts';
export {GuideMeasureController} from './GuideMeasureController.ts';
export {useEntryEnds} from './useEntryEnds.ts';
export {getShanceDataSource, ShanCeController, type ShanCeItem} from './dataSource.ts';

// For the pages on which people cast.
export {CHART_KEPT, type CastAnswer, castChart, type LyCast} from './castChart.ts';
export {CHART_SAVED} from './chartSaved.ts';
export {isAutoSavePaiPan} from './autoSave.ts';
export {isEncodable, isSendable} from './isSendable.ts';
export {ReceiveOrderStore} from './ReceiveOrderStore.ts';

// For reading a chart.
export {chartHelp, LUN_GUA_MODE} from './chartHelp.ts';
export {guaxiangRules, type YongShen} from './guaxiangRules.ts';
export {tianGan, WuXing, Zhi} from './wuxing.ts';
export {type DictionaryWord, LyDictionarySearchVm} from './LyDictionarySearchVm.ts';
export {Reading} from './Reading.tsx';
export {MovingSign} from './MovingSign.tsx';
export {Yao} from './Yao.tsx';

// For rows of lists.
export {categoryText, joined, shortCategory} from './categoryText.ts';
export {AskToo, invitesToAsk} from './AskToo.tsx';
export {ChartRow} from './ChartRow.tsx';
export {Hexagram} from './Hexagram.tsx';
export {openChart} from './openChart.ts';
export {TimePlugIn} from './TimePlugIn.tsx';
export {getOnlineText, timestampFormat} from './timestampFormat.ts';
export {getNumText, getWeekDayText} from './getNumText.ts';
