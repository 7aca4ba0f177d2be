import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Config} from './Config.ts';
import {FeedbackEvaluation} from './evaluations.ts';
import {markOf} from './floors.ts';
import {isPerson} from './talk.ts';
import {thank} from './thank.ts';
import type {Thread} from './Thread.ts';
import type {Writing} from './writing.ts';

const KEY = 'rewardGuide';
const YEAR = 360 * 86_400_000;

/**
 * An asker who has found an answer right and goes on asking its master may want to thank them first. Once they have said whether,
 * they aren't asked about this question again.
 */
export async function rewardGuide(thread: Thread, {kind, floor}: Writing) {
  const {userId} = thread.viewer;
  const isRight = floor?.dataType === 2 && markOf(floor.exprReplys) === FeedbackEvaluation.ACCURATE;
  const isOn = Config.page.rewardGuidePage.isShowRewardGuidePopup;
  if (!isOn || kind !== 'pumpAsk' || !isRight || floor.hasLeft) return;
  if (floor.rewards?.some(({user}) => isPerson(user.id, userId))) return;
  const id = `${userId}-${thread.chart.id}`;
  if (await get<boolean>(KEY, id).catch(() => false)) return;
  const text = (key: string) => t(`bus.question.rewardGuide.${key}`, {name: floor.user.nickName});
  const answered = () => put(KEY, id, true, YEAR);
  showCustomConfirm({
    title: text('title'),
    content: text('content'),
    btnSource: [
      {text: text('later'), fun: answered},
      {
        text: text('reward'),
        fun() {
          answered();
          thank(thread, floor);
        },
      },
    ],
  });
}
