/** Said in writing or to everybody, it may be for good, unless the same words tell where somebody goes. */
export const GOODBYE =
  '(?:发|写|留|寄)[^，。]{0,8}(?:告别|道别|永别)|[跟和向][^，。]{0,8}(?:都|一一)[^，。]{0,4}(?:告别|道别)|(?:お別れ|さよなら|別れ)の?(?:メール|手紙|メッセージ|挨拶|LINE)|' +
  '\\b(?:e?mailed|texted|wrote|written|messaged|sent|left)\\b[^.]{0,40}\\b(?:good-?bye|farewell)|\\bsaid (?:my )?good-?byes?\\b[^.]{0,10}\\b(?:everyone|everybody|all|kids|children)\\b';
export const PARTING =
  '同事|公司|最后一天上班|客户|离职|辞职|退休|跳槽|毕业|转学|转校|搬|出国|留学|机场|车站|前[男女任]|分手|聚餐|[跟和][他她](?!们)|武器|同僚|会社|職場|部署|転職|退職|卒業|異動|引っ越|転校|留学|帰国|送別|元[彼カ]|' +
  '\\b(?:colleagues?|co-?workers?|team|jobs?|office|clients?|retir\\w+|graduat\\w+|mov(?:ed|ing)|transfer\\w*|last day|kindergarten|nursery|(?:at|from) work|trip|holiday|airport|station|boss|classmates?|flight|boyfriend|girlfriend|ex|party)\\b';

const TAKEN_LEAVE = '(?:告别|道别|再见|お別れ|別れ|送別|good-?byes?|farewell)';
const TO_WHOM = `(?:${PARTING})`;
export const GOODBYE_FOR_NOW = `${TO_WHOM}.*${TAKEN_LEAVE}|${TAKEN_LEAVE}.*${TO_WHOM}|告别[饭宴会]|送別会`;
