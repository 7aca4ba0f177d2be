/*
 * Builds what can be done with an answer or message, and with the words below it. `showFloorMenu`
 * opens the menu itself, while `wordEntries` hands its entries to the caller. Most helpers return
 * a list that is empty where an action doesn't apply, so the menus just spread them, and the order
 * of spreading is the order on screen. Conditions are read when the entries are built, not when
 * one is pressed.
 */
import {isDeleted} from '../../charts/paipan/index.ts';
import {getShareData, shareManger} from '../../charts/result/index.ts';
import {BottomButtons, type BottomButtonsProps} from '../../ground/kit/BottomButtons.tsx';
import {copyText} from '../../ground/platform/clipboard';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AttentionButtonController, attentionStatus, BlackList, NO_ATTENTION} from '../../people/relations/index.ts';
import {seekChangeFate} from './FateAdvice.tsx';
import {type Person, replyEnum} from './records.ts';
import {contentOf, type Floor, isPerson, type Word} from './talk.ts';
import type {Thread} from './Thread.ts';

type Entry = BottomButtonsProps['buttons'][number];

const text = (name: string, values?: object) => t(`bus.question.menu.${name}`, {...values});

const copy = (content: string): Entry => ({
  text: text('copy'),
  // The toast waits for the copying to succeed.
  onPress() {
    void copyText(content).then(() => Toast.show(text('copied')));
  },
});

/**
 * `id` may be negative here; `kind` is one of the `replyEnum` types and tells which sort of record
 * the id belongs to.
 */
type Reported = {thread: Thread; content: string; id: number; kind: number; writer: Person};

/** Nobody reports themselves. */
function report({thread, content, id, kind, writer}: Reported): Entry[] {
  if (isPerson(writer.id, thread.viewer.userId)) return [];
  const open = async () => {
    if (!(await loggedIn(text('loginToReport')))) return;
    // Some messages carry a negative id: -812 is reported as 812.
    const place = {paipanId: thread.chart.id, replyId: Math.abs(id), replyType: kind};
    await gotoCheck('accusation', undefined, {
      content,
      ...place,
      beReportedUser: {id: writer.id, name: writer.nickName},
    });
  };
  // Failures end here, or a press would leave an unhandled rejection.
  return [{text: text('report'), onPress: () => void open().catch(() => {})}];
}

/** A link to the chart, with this answer as its word. */
function share({chart}: Thread, floor: Floor): Entry[] {
  const {showShareModal} = shareManger.use;
  // The share dialog is plugged in from elsewhere, so without it there is no entry.
  if (!showShareModal || isDeleted(chart)) return [];
  // `desc` comes after the spread and so replaces the chart's own description.
  const data = {...getShareData(chart), desc: `${floor.user.nickName}：${contentOf(floor)}`};
  return [
    {
      text: text('share'),
      onPress: () =>
        showShareModal(
          data,
          () => {},
          () => {},
        ),
    },
  ];
}

function aboutWriter(thread: Thread, {user, dataType}: Floor): Entry[] {
  if (dataType !== 2) return [];
  // While one writer's answers are shown alone, the entry leads back to everybody: `lookOnly`
  // without a user lifts the restriction.
  const only = thread.list.only
    ? {text: text('everybody'), onPress: () => void thread.list.lookOnly()}
    : {text: text('only', {name: user.nickName}), onPress: () => void thread.list.lookOnly(user)};
  // A page of one answer alone has no others to leave out.
  const whose = thread.answers.page > 0 ? [only] : [];
  if (isPerson(user.id, thread.viewer.userId)) return whose;
  const follows = attentionStatus(user.id) !== NO_ATTENTION;
  // The function is called without its object, so neither of the two may rely on `this`.
  const change = follows ? AttentionButtonController.cancelAttention : AttentionButtonController.attention;
  return [...whose, {text: text(follows ? 'unfollow' : 'follow'), onPress: () => void change(user.id).catch(() => {})}];
}

/** The asker can ask the master what they can do about it. */
function advice({isAsker, chart}: Thread, floor: Floor): Entry[] {
  // Only for an answer (`dataType` 2) on a chart that still exists, and no more once advice has
  // been sought on it.
  if (!isAsker || floor.dataType !== 2 || floor.isSoughtChangeFate || isDeleted(chart)) return [];
  return [{text: t('bus.question.fateAdvice.seek'), onPress: () => void seekChangeFate(floor).catch(() => {})}];
}

export function showFloorMenu(thread: Thread, floor: Floor) {
  const content = contentOf(floor);
  // This has to fit the floor's `dataType`, as the id alone doesn't say whether an answer or a
  // message is reported.
  const kind = floor.dataType === 2 ? replyEnum.REPLY_TYPE_PAIPAN_REPLY : replyEnum.REPLY_TYPE_SUB_EXPR;
  BottomButtons.show({
    title: floor.user.nickName,
    buttons: [
      ...advice(thread, floor),
      ...aboutWriter(thread, floor),
      copy(content),
      ...share(thread, floor),
      ...report({thread, content, id: floor.id, kind, writer: floor.user}),
      ...block(thread, floor),
    ],
  });
}

/** Askers choose who may answer them. */
function block({isAsker, viewer}: Thread, {user, dataType}: Floor): Entry[] {
  if (!isAsker || dataType !== 2 || isPerson(user.id, viewer.userId)) return [];
  const isBlack = userZyDataStore.isBlack(user.id);
  // One call serves both directions; only the label and the warning colour depend on the present
  // state.
  const onPress = () => void BlackList.toggle(user.id, user.nickName);
  return [{text: text(isBlack ? 'unblock' : 'block'), danger: !isBlack, onPress}];
}

/** What can be done with something that was said below an answer. */
export function wordEntries(thread: Thread, floor: Floor, word: Word): Entry[] {
  const {text: content, record, head, by, acts} = word;
  // Compared by identity: a copy of the head with the same id would count as a further reply.
  const isHead = record === head;
  const {REPLY_TYPE_POST_REPLY, REPLY_TYPE_POST_SUB_REPLY, REPLY_TYPE_EXPR_REPLY, REPLY_TYPE_SUB_EXPR_REPLY} =
    replyEnum;
  // The type depends on the floor and on the place in the talk. A later reply below an answer
  // gives `REPLY_TYPE_POST_SUB_REPLY`, the head below a message `REPLY_TYPE_EXPR_REPLY`.
  const [first, further] =
    floor.dataType === 2
      ? [REPLY_TYPE_POST_REPLY, REPLY_TYPE_POST_SUB_REPLY]
      : [REPLY_TYPE_EXPR_REPLY, REPLY_TYPE_SUB_EXPR_REPLY];
  return [
    ...acts.map(act => ({
      text: t(`bus.question.act.${act}`),
      // With `word` given, the writing panel quotes that word instead of the floor.
      onPress: () => thread.pen.write({kind: act, to: by, floor, word}),
    })),
    copy(content),
    ...report({thread, content, id: record.id, kind: isHead ? first : further, writer: by}),
  ];
}
