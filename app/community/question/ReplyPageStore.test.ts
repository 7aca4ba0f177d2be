import {beforeEach, expect, test} from 'vitest';
import {watchPages} from '../../testing/pages.ts';
import {markOf, typeOfMessage, typeOfSubReply} from './floors.ts';
import type {BigData, ExprReply, MasterReply, QuestionChart, SubReply} from './records.ts';
import {ReplyPageStore} from './ReplyPageStore.ts';

watchPages();
const master = (id: number) => ({id, dataType: 2, exprReplys: [{id: -70 - id}], rewards: []}) as unknown as MasterReply;
const reading = (id: number, level?: number, labelName?: string, parentId = 1) =>
  ({
    id,
    level,
    exprReplys: [],
    rewards: [],
    labels: labelName
      ? [
          {
            labelName,
            parentId,
            parentLabel: {
              labelName: parentId === 9 ? '命理' : '事业',
              labId: 5,
            },
          },
        ]
      : [],
  }) as unknown as BigData;

let store: ReplyPageStore;
beforeEach(() => {
  store = new ReplyPageStore();
  store.setPaiPanData({
    id: 88,
    user: {id: 7},
    offerState: 1,
    offerStopTime: '2030-01-02 10:00:00',
    releaseMode: 1,
    type1: 15,
    type2: 1,
    paipanReplys: [master(5), master(6)],
    loginPaipanReplys: [master(3)],
    lySubExprs: [5, 12, 0, 10, 3].map((level, index) => reading(index, level)),
    master: {
      masterReps: [master(1), master(2)],
      masterTotalNum: 3,
      inviteMasterIds: [1, 2],
    },
  } as unknown as QuestionChart);
});
const all = () => {
  const {master: {masterReps = []} = {}, loginPaipanReplys = [], paipanReplys = []} = store.paiPanData!;
  return [...masterReps, ...loginPaipanReplys, ...paipanReplys];
};

test('a reward stands under the answer that it was given for, however the answers have moved', () => {
  store.updatePanAptPaiPanReply({pr: master(9), user: {id: 9, nickName: '新'}});
  expect(store.updateProfessionalReply({toUserId: 4, rewardMoney: 50}, 'floor_4', 5)).toBe(true);
  expect(
    all()
      .filter(({rewards}) => rewards?.length)
      .map(({id}) => id),
  ).toEqual([5]);
  store.updateProfessionalReply({gift: {giftName: '莲花', icon: '', giftNum: 1}}, 'floorId_1');
  expect(all()[1].rewards).toHaveLength(1);
});

test('words find their place by themselves, also below messages with a negative id', () => {
  expect(store.updateProfessionalReply({id: 1, exprReplyId: 76, replyValue: '谢谢'})).toBe(true);
  expect(store.updateProfessionalReply({id: 2, paiPanRepId: 3, exprReply: '还有呢'})).toBe(true);
  expect(store.updateProfessionalReply({id: 3, paiPanRepId: 999})).toBe(false);
  expect(all().find(({id}) => id === 6)?.exprReplys?.[0].subReplys).toHaveLength(1);
  expect(all().find(({id}) => id === 3)?.exprReplys).toHaveLength(2);
});

test('an offer runs until its time, however that is written, and a page without a chart has none', () => {
  expect([store.isOffering(), store.isOfferEnd()]).toEqual([true, false]);
  store.setOfferStopTime(new Date(0));
  expect([store.isOffering(), store.isOfferEnd()]).toEqual([false, true]);
  const empty = new ReplyPageStore();
  empty.updateProfessionalReply({gift: {giftName: '', icon: '', giftNum: 1}}, 'floor_0');
  expect([empty.isOffering(), empty.isOfferEnd(), empty.isDeleted(), empty.addInvMasterIds(1)]).toEqual(
    Array(4).fill(false),
  );
});

test('readings are ordered by strength, and those of four pillars by what they are about', () => {
  expect(store.getSortBigData().map(({level}) => level)).toEqual([12, 10, 5, 3, 0]);
  const list = [
    reading(1, 1, '事业运'),
    reading(2, 9, '喜用'),
    reading(3, 5, '总论'),
    reading(4, 5, '性格', 9),
    reading(5, 5),
  ];
  store.updateBigDataData(list);
  const groups = store.bigDataFilterAndSortByLab();
  expect(groups.map(({groupName, bigDataArr}) => [groupName, bigDataArr.map(({id}) => id)])).toEqual([
    ['命理', [4]],
    ['事业', [2, 1]],
  ]);
  expect([groups[1].zongLun.id, groups[1].xiYong.length]).toEqual([3, 1]);
});

test('no more masters are picked than there are places, and a pick can always be taken back', () => {
  expect([5, 6, 5, 6].map(id => store.addInvMasterIds(id))).toEqual([true, false, true, true]);
  expect([...store.getAddInvMaster()]).toEqual([6]);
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

test('the latest judgement counts', () =>
  expect(markOf([{evaluation: 1}, {evaluation: 2}, {evaluation: 0}] as ExprReply[])).toBe(2));
