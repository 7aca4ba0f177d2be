import type {Subject} from '../Subject.ts';

type Asked = Partial<Subject> & {answers: Subject['answers']};

/** Whoever is loved: a man, unless the words tell of a woman. Men ask about 妻财, women about 官鬼; the rest is the same. */
const loved = (asked: Asked): Subject => ({name: '对方', line: '官鬼', other: '对方', isOfOther: true, ...asked});

/** What the other one does or feels: the stronger side isn't the one that feels more. */
const felt = (...answers: Subject['answers']) => loved({answers, isState: true, isAttitude: true, other: undefined});

export const heart = felt(
  '对方心里有您',
  '对方心里有您，还有些犹豫',
  '对方心思不定，不全在这里',
  '对方的心思眼下不在这里',
);

export const marriage = loved({
  answers: [
    '这段婚姻根基稳，彼此靠得住',
    '婚姻还稳，有些事要摊开说',
    '婚姻里有隔阂，需要两个人一起修补',
    '婚姻眼下很吃力，需要认真面对',
  ],
  isState: true,
  isUnion: true,
});

/** In the order of the second level. */
export const ofLove: readonly Subject[] = [
  loved({
    answers: [
      '这段感情能往前走，彼此也合得来',
      '能往前走，只是慢',
      '眼下停在原地，对方还在迟疑',
      '眼下走不近，勉强只会更远',
    ],
    isUnion: true,
  }),
  heart,
  loved({
    answers: [
      '有复合的机会，彼此也还有情分',
      '还有来往的余地，复合要慢慢来',
      '复合不容易，旧的问题还在',
      '眼下看不到复合的机会',
    ],
    isUnion: true,
  }),
  marriage,
  // Nobody is there yet.
  loved({
    answers: ['会遇到合适的人', '有缘分，来得慢一些', '近期缘分浅，急不来', '近期还看不到缘分'],
    name: '缘分',
    other: undefined,
  }),
  loved({answers: ['有下文，也合得来', '有下文，多见几次才知道', '对方兴趣不大', '这次难有下文'], isQuick: true}),
];

/** A marriage that somebody wants to leave isn't called a sound one. */
export const troubled: Subject = {
  ...marriage,
  answers: [
    '还有修补的余地，彼此还念着这个家',
    '还有余地，话要慢慢摊开说',
    '裂痕不小，一时难以修补',
    '眼下很难修补，先别急着做决定',
  ],
};

/** The asker hopes that they are free. */
export const free = felt('多半还单着', '像是单着，先问一句', '身边可能有人，先问清楚', '多半心里有人了，先问清楚');
export const returning = felt('会回来', '会回来，要等一阵', '一时不会回来', '眼下不会回来');
export const divorce = felt('离得成，谈得拢', '离得成，条件要磨', '一时离不成，对方不松口', '眼下离不成');
export const pursued = felt('会答应', '有好感，会考虑一阵', '对方还在迟疑', '眼下不会答应');

export const wedding = loved({
  answers: ['婚事能成', '能成，日子会往后拖', '一时定不下来', '眼下定不下来'],
  isUnion: true,
});
