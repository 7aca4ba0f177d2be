// The part of the charts that a casting form needs. The form stands before the rest of the app has come, so this brings nothing
// else along.
export {typeDataTitle, lyTypeData} from '../../../../almanac/liuyao/typeData.ts';
export {isAutoSavePaiPan} from '../autoSave.ts';
export {type CastAnswer, castChart, type CastOutcome} from '../castChart.ts';
export {CHART_SAVED} from '../chartSaved.ts';
export {lyQiguaType, qiguaType, SexEnum} from '../enumerations.ts';
export {isEncodable} from '../isSendable.ts';
export {MovingSign} from '../MovingSign.tsx';
export {Yao} from '../Yao.tsx';
