// A chart and what belongs to it, for the pages of other features. They are loaded with those pages, never at the start.
export {BzMingzhuInfo} from './BzMingzhuInfo.tsx';
export {Cutscenes} from './Cutscenes.tsx';
export {FoldGuaxiang} from './card/FoldGuaxiang.tsx';
export {GuaxiangCover} from './guaxiang/GuaxiangCover.tsx';
export {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
export {MhGuaxiang} from './guaxiang/MhGuaxiang.tsx';
export {FoldGuaxiang as PaipanInfo} from './info/FoldGuaxiang.tsx';
export {OfferLabel} from './OfferLabel.tsx';
export {CheckPaiPanModal} from './question/CheckPaiPanModal.tsx';
export {closeCompletePanDataModal, showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
export {getAuditText} from './releaseRules.ts';
export {UserInfo} from './UserInfo.tsx';
