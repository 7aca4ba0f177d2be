export {applyForEnterAppAction} from './applyForEnterAppAction.ts';
export {bzPaipan, zhiWeiAction} from './births.ts';
export {dictionaryAction} from './dictionary.ts';
export {lyPaipan} from './lyPaipan.ts';
export {xsPaipan} from './pictures.ts';
export {qmPaiPan} from './qimenAction.ts';
export {attentionPaiPan, offerExcludePaiPan, publicPaiPan, quiCe, releasePaiPan} from './publicPaiPan.ts';
