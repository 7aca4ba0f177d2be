/*
 * Maps a numeric kind of agreement to its title and topic, and opens that topic as a question
 * page.
 */
import {gotoCheck} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {Config} from './Config.ts';

/**
 * The topics are functions, so Config is read at the moment of opening and not on import.
 */
export const AgreementType = {
  userAgreement: {type: 1, name: '用户协议', topic: () => Config.page.usualPage.userPolicyTopicId},
  privatePolicy: {type: 2, name: '隐私政策', topic: () => Config.page.usualPage.privacyPolicyTopicId},
  honestScore: {type: 3, name: '诚信分', topic: () => Config.page.usualPage.honestPointTopicId},
} as const;

/** Opens the agreement of this kind. */
export function goToUserPolicy(type: number) {
  const agreement = Object.values(AgreementType).find(known => known.type === type);
  const qId = agreement?.topic();
  // An unknown type and an id of 0 both end in this message.
  if (!agreement || !qId) return Toast.show('请配置用户协议和隐私政策id');
  void gotoCheck('usualQuestionDetail', undefined, {qId, title: agreement.name});
}
