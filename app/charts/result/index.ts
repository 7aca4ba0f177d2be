// A chart and what belongs to it, for the pages of other features. What runs at the start imports its own file here instead:
// this one brings all views along.
export {resultPlaces} from './places.ts';
export {ResultPageHandler, type ResultPageHost} from './ResultPageHandler.ts';
export {getShareData, shareManger, type ShareRecord} from './shareRecord.ts';
export {getAuditText} from './releaseRules.ts';

export {BzMingzhuInfo} from './BzMingzhuInfo.tsx';
export {ChartCards} from './ChartCards.tsx';
export {FoldGuaxiang} from './card/FoldGuaxiang.tsx';
export {BzGuaxiang} from './guaxiang/BzGuaxiang.tsx';
export {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
export {MhGuaxiang} from './guaxiang/MhGuaxiang.tsx';
export {MiniGua} from './guaxiang/MiniGua.tsx';
export {PaiPanInfo} from './info/PaiPanInfo.tsx';
export {OfferLabel} from './OfferLabel.tsx';
export {CheckPaiPanModal} from './question/CheckPaiPanModal.tsx';
export {
  closeCompletePanDataModal,
  completeForMasters,
  showCompletePanDataModal,
} from './question/CompletePanDataModal.tsx';
export {UserInfo} from './UserInfo.tsx';
