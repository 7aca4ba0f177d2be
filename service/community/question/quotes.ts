import {quoted, sayAnew} from '../../ground/messages/index.ts';

const QUESTION = quoted('chart', 'paipanId');

const TO_OPEN = '您现在没有接单，开启后 TA 就能请您';
const RATINGS = "'准', '不准', '待验证', '无感觉', '不确定'";
const HAS_TALK = "about ->> 'exprReplyId' > 0";
const TALK = `iif(about ->> 'subReplyId' > 0, ${quoted('subRemark', "(about ->> 'subReplyId')")},
  ${quoted('remark', "(about ->> 'exprReplyId')")})`;

/** Messages had copies of what they tell of, and quote it from now on. What can't be told to be somebody else's words stays. */
export function messagesQuote(part: string) {
  const open = `${part} AND NOT isDeleted AND paipanId > 0`;
  /** Puts a quote in the place of what stands behind `prefix`, unless these are words of our own. */
  const requote = (which: string, said: string, prefix = '', ownWords = "''") => `UPDATE message
    SET text = '${prefix}' || ${said} WHERE ${open} AND kind = 1 AND ${which}
      AND substr(text, 1, ${prefix.length}) = '${prefix}' AND substr(text, ${prefix.length + 1}) NOT IN (${ownWords});`;
  return `
    ${requote("subKind = 1 AND about ->> 'paipanReplyId' > 0 AND about ->> 'exprReplyId' IS NULL", quoted('answer', "(about ->> 'paipanReplyId')"), '', "'给了您改运建议'")}
    ${requote(`subKind = 2 AND ${HAS_TALK}`, TALK, '追问：')}
    ${requote(`subKind = 4 AND ${HAS_TALK}`, TALK, '评价了您的解读：', RATINGS)}
    ${requote(`subKind = 1 AND ${HAS_TALK}`, TALK)}
    ${requote("subKind = 4 AND about ->> 'unifyId' > 0", quoted('feedback', "(about ->> 'unifyId')"), '反馈：', "'悬赏结束后可以看到'")}
    UPDATE message SET subject = ${QUESTION} WHERE ${open} AND kind = 1 AND subject <> '未写占问';
    UPDATE message SET text = ${QUESTION} WHERE ${open} AND kind = 2 AND text <> '未写占问'
      AND subject NOT IN ('您写的内容被删除', '您写的内容已恢复', '您的占问不再公开');
    -- These lead elsewhere, and don't say which question they quote.
    UPDATE message SET text = coalesce('“' || (SELECT ${quoted('chart', 'id')} FROM chart
        WHERE userId = fromUserId AND text = '“' || desc || '”' || char(10) || '${TO_OPEN}') || '”' || char(10), '') || '${TO_OPEN}'
      WHERE ${part} AND kind = 2 AND text LIKE '“%${TO_OPEN}'`;
}

/** Phones drop what they keep of the words of a question that is closed, from those that are closed already on. */
export const quotesChange = `
  CREATE TRIGGER quotedQuestionCloses AFTER UPDATE OF paipanState, paipantype ON chart
    WHEN (old.paipanState, old.paipantype) <> (new.paipanState, new.paipantype)
    BEGIN ${sayAnew("'chart ' || new.id")}; END;
  ${sayAnew("SELECT name FROM withheld UNION ALL SELECT 'chart ' || id FROM chart WHERE paipanState = 2")}`;
