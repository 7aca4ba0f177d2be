import {addSettings} from '../../ground/shell/Config.ts';
import {ORDER, type Order} from './evaluations.ts';

export const Config = addSettings({
  page: {
    usualPage: {peopleRewardRuleTopicId: 4, platformRuleTopicId: 5},
    replyManager: {isShowCommentButton: true},
    /** An asker who goes on asking a master who was right is invited to thank them. */
    rewardGuidePage: {isShowRewardGuidePopup: true},
  },
  /** An asker who has judged fewer answers is shown how. */
  maskTip: {feedbackNum: 3},
  reply: {
    /** The order in which answers come first. */
    order: ORDER.accuracyRate as Order,
    /** Milliseconds in which a master may correct an answer. */
    assertionEditTime: 10 * 60_000,
    /** Signs that an answer needs at least. */
    paiPanReplyNumLimit: 10,
    /** Nobody without a phone number writes. */
    isCheckPhone: false,
    /** So many readings stand beside people's answers, and so many where there are none. */
    bigDataArea: {showBigDataNum: 1, showAloneNum: 3},
    /** How the readings of a new chart appear: milliseconds, but for the first. */
    replyDelay: {
      /** Seconds after it was saved. */
      loadTime: 120,
      prologueDelayTime: 1200,
      /** The time in which a sign is read. */
      oneWordDelayTime: 25,
      pause: [500, 1200] as readonly [number, number],
      pauseAfterWriting: [2000, 4000] as readonly [number, number],
    },
    /** With fewer answers than `from`, others than the asker read each at a glance. */
    stickyArea: {isShowStickyArea: true, showNum: 1, from: 4},
    replyFloor: {showNum: 3},
    /** Up to the first hour of the day, and from the second one on, few masters are awake. */
    minNightTimePeriod: 6,
    maxNightTimePeriod: 22,
  },
});
