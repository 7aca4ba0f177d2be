/*
 * Gathers what other features may use of following and blocking, and on start supplies the button
 * texts and begins listening for logins.
 */
import {initI18n} from '../../ground/shell/I18n.ts';
import {AttentionButtonController} from './AttentionButtonController.ts';

export {AttentionButton} from './AttentionButton.tsx';
export {
  ATTENTION,
  AttentionButtonController,
  attentionStatus,
  MUTUAL_CONCERN,
  NO_ATTENTION,
  setFan,
} from './AttentionButtonController.ts';
export {BlackList} from './BlackList.ts';

/**
 * The keys are looked up through templates such as `bus.attentionButton.${word}`, so a search for
 * a full key may not find its use.
 */
const attentionButton = {
  attention: '关注',
  attentionBoth: '回关',
  isAttention: '已关注',
  mutualConcern: '互相关注',
  unAttention: '取消关注',
  cancel: '已取消关注',
  success: '关注成功',
  notice: '在“关注的人”里随时能找到 TA。请人解读时，关注的大师排在前面。',
  know: '知道了',
  noNotice: '不再提示',
  attentionPersonal: '关注用户',
};

/** Keeps all pages in step about who follows whom. */
export function initRelations() {
  initI18n({zh_CN: {bus: {attentionButton}}});
  AttentionButtonController.listen();
}
