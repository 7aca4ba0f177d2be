import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {AutoLockButton} from '../../ground/kit/AutoLockButton.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AttentionButtonController, attentionStatus, MUTUAL_CONCERN, NO_ATTENTION} from './AttentionButtonController.ts';
import {BlackList} from './BlackList.ts';

const NOTICE = 'attention';

type Props = {
  userId: number;
  /** Says nothing of what following brings. */
  isCloseModal?: boolean;
  /** Says of who follows the user already that a press would answer it. */
  answersFans?: boolean;
  renderView?(isAttention: boolean, status: number): ReactNode;
};

/** Follows somebody, or no more. It shows the same wherever that person is seen, and nothing beside oneself. */
export const AttentionButton = observer(function AttentionButton({
  userId,
  isCloseModal = false,
  answersFans = false,
  renderView,
}: Props) {
  if (userId === currentLogin.userId()) return null;
  const status = attentionStatus(userId);
  const isAttention = status !== NO_ATTENTION;

  async function press() {
    if (isAttention) return AttentionButtonController.cancelAttention(userId);
    await AttentionButtonController.attention(userId);
    if (!isCloseModal) void tellOnce();
  }

  if (renderView) {
    return (
      <AutoLockButton onPress={() => void press().catch(() => {})}>{renderView(isAttention, status)}</AutoLockButton>
    );
  }
  // They can't be followed until they are let off.
  if (userZyDataStore.isBlack(userId)) {
    return (
      <Button small kind="plain" onPress={() => BlackList.cancelBlackUser(userId).catch(() => {})}>
        解除拉黑
      </Button>
    );
  }
  const follow = answersFans && userZyDataStore.isFans(userId) ? 'attentionBoth' : 'attention';
  const word = status === MUTUAL_CONCERN ? 'mutualConcern' : isAttention ? 'isAttention' : follow;
  return (
    <Button small kind={isAttention ? 'plain' : 'soft'} onPress={press}>
      {t(`bus.attentionButton.${word}`)}
    </Button>
  );
});

/** Says what following somebody brings, until the user has heard enough of it. */
async function tellOnce() {
  const userId = currentLogin.userId() ?? 0;
  const isSilenced = await get(NOTICE, userId).then(
    () => true,
    () => false,
  );
  if (isSilenced) return;
  const text = (name: string) => t(`bus.attentionButton.${name}`);
  showCustomConfirm({
    title: text('success'),
    content: text('notice'),
    btnSource: [{text: text('noNotice'), fun: () => put(NOTICE, userId, '')}, {text: text('know')}],
  });
}
