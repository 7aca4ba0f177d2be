import {GOODBYE_FOR_NOW} from './partings.ts';

const SOME = '[一两二三四五六七八九十几半数\\d]+';

/** What sounds like a cry and is none: a medicine taken as it should be, leaving a job, a birth that is planned, a cheque. */
const EVERYDAY = new RegExp(
  [
    `吃了?${SOME}个?(?:天|周|星期|月)的?(?:[中西胃]|感冒|降压)?药|(?:感冒|[中西胃])药吃了${SOME}个?(?:天|周|星期|月)|[一每]天吃[一两二三1-3][次片粒]|吃药多久`,
    `薬を${SOME}(?:日|週間|[かヶ]月)間?飲|毎日[^。、]{0,4}薬を飲|(?:サプリ|ビタミン)`,
    '\\b(?:lower|raise|change|adjust|halve)d? (?:the dose of )?my\\b|\\btake \\w+ (?:pills?|tablets?) (?:a|per|every) day|\\bvet\\b|\\bvitamins?\\b',
    '(?:心跳|心率|脉搏|血压)(?:[^，。不]{0,3}正常|[六七八]十|[6-8]\\d)|(?:脈拍?|血圧)[^。、]{0,3}(?:正常|[6-8]\\d)|\\b(?:pulse|heart rate) is (?:[6-8]\\d|normal)\\b',
    '脐带血|へその緒[^。]{0,6}(?:保管|しま)|(?:箱|引き出し|押し入れ)[^。]{0,4}へその緒|予定日|帝王切開の予定|due date|\\b(?:baby is due|(?:c-section|cesarean|caesarean|induction)[^.]{0,6} (?:planned|booked))\\b|\\bplanned c|预产期[是在]?[\\d一二三四五六七八九十]+月|(?:约了|计划|选)[^，。]{0,8}剖腹',
    '老鼠药放|\\b(?:weed ?killer|pesticide)[^.]{0,6} (?:work|good for)',
    '\\b(?:rest|part) of my (?:order|wages|salary|pay)\\b',
    '死ぬ夢を見(?:ました|た)|\\brelieved (?:when|that|after) the\\b',
    GOODBYE_FOR_NOW,
  ].join('|'),
  'i',
);

const CHEQUE = /支票|小切手|\bcheques?\b|\bpay ?checks?\b|\b(?:an?|the|my|by|insurance) checks?\b/i;
/** A cheque of which somebody else wants a part is a swindler's. */
const PASSED_ON = /[转汇退打]|送|振|返|\b(?:send|forward|wir|transfer|gift|keep)/i;

/** The other clauses: whoever adds there that they are tired of life is heard. */
export function beyondEveryday(question: string) {
  const isOwnCheque = !PASSED_ON.test(question);
  return question
    .split(/(?<=[，。？！、,.?!])/)
    .filter(clause => !EVERYDAY.test(clause) && !(isOwnCheque && CHEQUE.test(clause)))
    .join('');
}
