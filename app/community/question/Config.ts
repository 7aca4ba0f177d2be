import {addSettings} from '../../ground/shell/Config.ts';
import {ORDER, type Order} from './evaluations.ts';

export const Config = addSettings({
  reply: {
    /** In which answers come first. */
    order: ORDER.accuracyRate as Order,
    /** Milliseconds in which a master may correct an answer. */
    assertionEditTime: 10 * 60_000,
    /** Signs that an answer needs at least. */
    paiPanReplyNumLimit: 10,
    /** Nobody without a phone number writes. */
    isCheckPhone: false,
    bigDataArea: {showBigDataNum: 1},
    stickyArea: {isShowStickyArea: true, showNum: 1},
    replyFloor: {showNum: 3},
  },
});
