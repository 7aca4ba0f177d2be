// A chart and everything that belongs to it, for the pages of other features. Code that runs at the start imports its own file here
// instead: this one brings all views along.
export type {UnsavedChart} from './linkToChart.ts';
export {type News, type ResultPageData, ResultPageHandler, type ResultPageHost} from './ResultPageHandler.ts';
export {getShareData, shareManger} from './shareRecord.ts';
export {releaseParts} from './releaseRules.ts';

export {BzMingzhuInfo} from './BzMingzhuInfo.tsx';
export {ChartCards, WholeChart} from './ChartCards.tsx';
export {ChartMenu} from './ChartMenu.tsx';
export {classicTexts} from './classicTexts.tsx';
export {CompactFloor} from './CompactFloor.tsx';
export {DescriptionEditor, Notes} from './EditDescription.tsx';
export {OtherChart} from './OtherChart.tsx';
export {ChartBody} from './card/ChartBody.tsx';
export {FoldGuaxiang} from './card/FoldGuaxiang.tsx';
export {FoldGuaxiangAction} from './card/foldGuaxiangAction.ts';
export {BzGuaxiang} from './guaxiang/BzGuaxiang.tsx';
export {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
export {CheckPaiPanModal} from './question/CheckPaiPanModal.tsx';
export {completeForMasters, showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
