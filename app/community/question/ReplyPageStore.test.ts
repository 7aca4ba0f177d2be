/*
 * Checks how ReplyPageStore files new words under the right answer, and how the helpers in
 * floors.ts name messages and pick the judgement that counts. The store tests share one small
 * chart, set up afresh before each of them, because the store changes its answers in place.
 */
import {beforeEach, expect, test} from 'vitest';
import {markOf, typeOfMessage, typeOfSubReply} from './floors.ts';
import type {ExprReply, MasterReply, SubReply} from './records.ts';
import {ReplyPageStore} from './ReplyPageStore.ts';

/**
 * The message below each answer gets a negative id made from the answer's: answer 6 carries
 * message -76.
 */
const answer = (id: number) => ({id, dataType: 2, exprReplys: [{id: -70 - id}]}) as unknown as MasterReply;

let store: ReplyPageStore;
beforeEach(() => {
  store = new ReplyPageStore();
  store.setPaiPanData({paipanReplys: [answer(5), answer(6)], loginPaipanReplys: [answer(3)]});
});

// The first word names message 76 and lands below -76, in the second listed answer. The second
// names answer 3, found among the user's own, and becomes its second message. Nothing has the id
// 999, so the third is refused with false.
test('words find their place by themselves, also below messages with a negative id', () => {
  expect(store.updateProfessionalReply({id: 1, exprReplyId: 76, replyValue: '谢谢'})).toBe(true);
  expect(store.updateProfessionalReply({id: 2, paiPanRepId: 3, exprReply: '还有呢'})).toBe(true);
  expect(store.updateProfessionalReply({id: 3, paiPanRepId: 999})).toBe(false);
  expect(store.getProfessionalReplyDataSource()[1].exprReplys?.[0].subReplys).toHaveLength(1);
  expect(store.getLoginReplyDataSource()[0].exprReplys).toHaveLength(2);
});

test('an own answer that is shown alone takes its correction and its seal', () => {
  // Replaces the prepared chart, so answer 3 is now in the general list and no longer among the
  // user's own.
  store.setPaiPanData({paipanReplys: [answer(3)]});
  store.editPaipanReply({pr: {...answer(3), replyContent: '周四之前有消息'}});
  store.updateDecrypt({content: '会录用'}, {exprId: 3});
  expect(store.getProfessionalReplyDataSource()).toMatchObject([{replyContent: '周四之前有消息', decrypt: '会录用'}]);
});

test.each([
  [{evaluation: 1, userId: 7}, 'feedback'],
  [{evaluation: 0, isask: 1, userId: 7}, 'pumpAsk'],
  [{evaluation: 0, userId: 7}, 'feedback'],
  [{evaluation: 0, userId: 8}, 'comment'],
])('the message %j is a %s', (message, type) => expect(typeOfMessage(message as ExprReply, 7)).toBe(type));

test.each([
  [{isask: 1, isReply: 1, isThanks: 0}, 'pumpAsk_reply'],
  [{isask: 1, isReply: 1, isThanks: 1}, 'thanksReply'],
  [{isask: 1, isReply: 2, userId: 4}, 'pumpAsk_master'],
  [{isask: 1, isReply: 2, userId: 7}, 'pumpAsk'],
  [{isask: 0, isReply: 1}, 'reply'],
  [{isask: 0, isReply: 2}, 'srComment'],
])('the answer %j is a %s', (reply, type) => expect(typeOfSubReply(reply as SubReply, 4)).toBe(type));

// The closing 0 is no judgement and is passed over, so 2 wins over the earlier 1.
test('the latest judgement counts', () =>
  expect(markOf([{evaluation: 1}, {evaluation: 2}, {evaluation: 0}] as ExprReply[])).toBe(2));
