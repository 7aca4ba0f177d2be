import type {Subject} from '../Subject.ts';

/** How others stand to the asker, at work or elsewhere. */
export const others: Subject = {
  name: '对方',
  line: '应',
  other: '对方',
  isAttitude: true,
  isState: true,
  answers: ['处得来，对方也愿意配合', '大体处得来，分寸要清楚', '彼此有隔阂，话要说在明处', '眼下很难合得来'],
};

/** What others may do or feel. */
export const deed = (answers: Subject['answers']): Subject => ({...others, answers});

/** How somebody finds a present or a new home. */
export const liking = deed(['合心意', '大体合心意', '不太合心意', '眼下不合心意']);

/** The asker needs somebody's consent. */
export const consent = deed(['会点头', '愿意听，把话说透就有望', '一时不会点头', '眼下谈不拢']);

/** Something that they may do for the asker. */
export const favour = deed(['会的', '多半会', '多半不会', '这次不会']);

/** Somebody in a better place who may lend a hand. */
export const patron: Subject = {
  ...others,
  name: '贵人',
  answers: ['有人肯帮您', '有人肯帮，帮得不多', '一时没有人帮', '眼下要靠自己'],
};

/** Whom the asker would like to know. */
export const friends: Subject = {
  name: '缘分',
  line: '兄弟',
  answers: ['会交到说得来的朋友', '会有朋友，要慢慢熟起来', '一时不容易交到朋友', '眼下还交不到说得来的'],
};

/** Whether their word counts. */
export const trust = deed([
  '靠得住，说话算数',
  '大体靠得住，可能打些折扣',
  '不太靠得住，多半要打折扣',
  '靠不住，别指望',
]);

/** Somebody who is expected at a certain time. */
export const comes: Subject = {
  ...deed(['会来', '会来，可能晚一点', '多半来不了', '这次来不了']),
  isAttitude: false,
  isAwaited: true,
  isQuick: true,
};

/** Whoever wants to leave asks how that goes, not how the two go on. It is theirs to do: their own line stands for it. */
export const parting: Subject = {
  name: '自身',
  line: '世',
  answers: ['断得开，时机也合适', '断得开，要费些口舌', '一时断不干净', '眼下断不开，先别硬来'],
  isState: true,
  isParting: true,
};
