import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {getStrLength} from '../../ground/shell/textLength.ts';
import {BlackList} from '../../people/relations/index.ts';
import type {Person} from './records.ts';
import type {SavedMessage, SavedReply} from './ReplyPageStore.ts';
import {unmarked} from './TextInputRecorder.ts';
import type {Act, Floor, Said, Viewer, Word} from './talk.ts';

export type Kind = 'joinDisscuss' | Exclude<Act, 'reward'> | Said;

/** Something to be written on a question, and to what. */
export type Writing = {
  kind: Kind;
  chartId: number;
  to: Person;
  /** Missing for a new answer. */
  floor?: Floor;
  /** The word below the floor that is answered. */
  word?: Word;
};

/** The saved text, as the service answers it. */
export type Written =
  {answer: SavedReply} | {edited: Pick<SavedReply, 'pr'>} | {sealed: string} | {message: SavedMessage};

/** Whether somebody who would read it has blocked its writer. */
export async function isUnwelcome({to}: Writing, {userId, askerId}: Viewer) {
  const readers = [to.id, askerId].filter(id => id && id !== userId);
  const answers = userId ? await Promise.all(readers.map(BlackList.isBlackUser)) : [];
  return answers.includes(true);
}

const ANSWER = 1000;
const SEALED = 100;

/** Shortens an inserted text until the whole has room for it. */
export function fitted(text: string, next: string, most: number) {
  if (getStrLength(next) <= most) return next;
  let tail = 0;
  while (tail < text.length && text.at(-1 - tail) === next.at(-1 - tail)) tail++;
  const after = next.slice(next.length - tail);
  let room = most - getStrLength(after, true);
  let before = '';
  for (const sign of next.slice(0, next.length - tail)) {
    room -= getStrLength(sign, true);
    if (room < 0) break;
    before += sign;
  }
  return before + after;
}

export const mostOf = ({kind}: Writing) => (kind === 'secretSubmitGuessDetail' ? SEALED : ANSWER);

/** The draft's place: by the chart, and by what is written to what there. */
export const draftOf = ({kind, chartId, floor, word}: Writing) =>
  [chartId, kind, floor?.dataType, floor?.id, word?.record.id].filter(Boolean).join(' ');

/** Flags by which the service and the floors know what a word is. */
const FLAGS = {
  pumpAsk_reply: {isask: 1, isReply: 1, isThanks: 0},
  thanksReply: {isask: 1, isReply: 1, isThanks: 1},
  pursue: {isask: 1, isReply: 2, isThanks: 0},
  reply: {isask: 0, isReply: 1, isThanks: 0},
  srComment: {isask: 0, isReply: 2, isThanks: 0},
} as const;

const BELOW_FLOOR = 1;
const BELOW_WORD = 2;
const TO_ASKER = 2;

/**
 * Everything that is written on a question goes this way. The service knows a text that comes again because its first reply was
 * lost; the caller keeps the text until this has answered.
 */
export async function send(writing: Writing, content: string, evaluation = 0): Promise<Written> {
  const {kind, chartId, to, floor, word} = writing;
  const pressed = {busy: true, reason: t('bus.question.loginToSend')};
  const draft = {place: ['question', draftOf(writing)] as const, words: [unmarked(content), evaluation]};
  const options = {...pressed, draft};
  const paiPanId = chartId;
  const toUserId = to.id;
  const id = floor?.id ?? 0;
  const dataType = floor?.dataType;
  switch (kind) {
    case 'joinDisscuss': {
      const {data} = await ask('publicReply', 'saveLunGua', {paiPanId, toUserId, content}, options);
      return {answer: data};
    }
    case 'assertionEdit': {
      const {data} = await ask('publicReply', 'assertionEdit', {paiPanId, paipanReplyId: id, content}, pressed);
      return {edited: data};
    }
    case 'secretSubmitGuessDetail': {
      const asked = {paiPanId, paipanReplyId: id, decrypt: content};
      return {sealed: (await ask('publicReply', 'secretSubmitGuessDetail', asked, pressed)).decrypt};
    }
    case 'feedback':
    case 'moreFeedback':
    case 'comment': {
      const asked = {paiPanId, dataType, feedbackId: id, feedbackToId: toUserId, evaluation, content};
      return {message: (await ask('publicReply', 'feedback', asked, options)).data};
    }
    case 'pumpAsk': {
      const asked = {paiPanId, dataType, askType: 1, askId: id, askToUserId: toUserId, isReply: 0, content};
      return {message: (await ask('publicReply', 'pumpAsk', asked, options)).data};
    }
    case 'pumpAsk_master': {
      const asked = {paiPanId, dataType, askType: TO_ASKER, replyId: word?.record.id, toUserId, isReply: 2, content};
      return {message: (await ask('publicReply', 'pumpAsk', asked, options)).data};
    }
    default: {
      const isHead = word?.record === word?.head;
      const place = isHead ? {replyType: BELOW_FLOOR} : {replyType: BELOW_WORD, exprReplyId: word?.head.id};
      const asked = {paiPanId, ...place, replyId: word?.record.id ?? 0, toUserId, ...FLAGS[kind], content};
      return {message: (await ask('publicReply', 'reply', asked, options)).data};
    }
  }
}

/** A judgement with its reason, as stored texts have it. */
export const judged = (evaluation: number, reason: string) =>
  `${t(`bus.question.judgement.${evaluation}`)} ${reason && `，${reason}`}`;
