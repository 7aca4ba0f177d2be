import type {Help} from '../helpFor.ts';
import {BITE} from '../helps.ts';
import type {Subject} from '../Subject.ts';

/**
 * Where lives and health are at stake, an answer tells what the signs say, and whose word counts. It never says that somebody is
 * well, that a treatment is right, or that there is time to wait.
 */
export const illness: Subject = {
  name: '身体',
  line: '世',
  care: 'health',
  isOutOfHand: true,
  note: '身体的事先听医生的',
  isQuick: true,
  answers: [
    '卦上元气足，该做的检查和治疗照常做',
    '卦上元气还在，会有起伏',
    '卦上元气偏弱，该看医生就别拖',
    '卦上元气弱，请尽快去看医生',
  ],
};

/** In the order of the second level. */
export const ofHealth: Subject[] = [
  illness,
  {...illness, note: '手术的事听医生的安排'},
  {...illness, note: '看病用药听医生的'},
  {...illness, note: '家人不舒服先陪去看医生'},
];

/** For patients whom doctors treat already. */
export const treated: Subject['answers'] = [
  '卦上元气足，一步步照医生的安排来',
  '卦上元气还在，会有起伏',
  '卦上元气偏弱，有变化马上告诉医生',
  '卦上元气弱，有变化马上告诉医生',
];

export const unborn: Subject = {
  ...illness,
  name: '胎儿',
  line: '子孙',
  note: '胎儿怎样以产检为准，腹痛、出血或胎动变少请马上去医院',
  answers: ['卦上胎气有力', '卦上胎气尚可', '卦上胎气偏弱，请尽快去做产检', '卦上胎气弱，请尽快去做产检'],
};

export const pregnancy: Subject = {
  name: '子女',
  line: '子孙',
  isOutOfHand: true,
  note: '检查和调理听医生的',
  answers: ['有怀孕的机会', '有机会，还要等一等', '近期机会不大', '近期还看不到消息'],
};

export const children: Subject = {
  name: '孩子',
  line: '子孙',
  isState: true,
  answers: ['孩子大体顺心，底气足', '孩子平稳，有些小烦恼', '孩子有压力，多听孩子说', '孩子很吃力，需要家人陪着'],
};

/** Whether a child gets over something, or learns it. */
export const growing: Subject = {
  ...children,
  answers: ['能行，孩子底气足', '能行，要多陪一阵', '不太容易，多听孩子说', '孩子眼下很吃力，需要家人陪着'],
};

/** How a child stands to its parents. */
export const childsHeart: Subject = {
  ...children,
  isAttitude: true,
  answers: ['孩子心里有您', '孩子心里有您，嘴上不说', '孩子心里有疙瘩，慢慢来', '孩子眼下不愿亲近，先别逼'],
};

export const bullied: Subject = {
  ...children,
  isOutOfHand: true,
  isNoteFirst: true,
  note: '先问清楚，再找老师和学校，有伤先去医院',
  answers: [
    '卦上孩子有底气，也别让孩子一个人扛',
    '卦上孩子还撑得住，也别让孩子一个人扛',
    '卦上孩子压力大，别让孩子一个人扛',
    '卦上孩子很吃力，别让孩子一个人扛',
  ],
};

export const pet: Subject = {
  name: '宠物',
  line: '子孙',
  isState: true,
  isOutOfHand: true,
  note: '生病请先看兽医',
  answers: ['卦上它状态不错', '卦上它大体平稳', '卦上它状态偏弱', '卦上它状态很弱'],
};

export const petTraining: Subject = {
  ...pet,
  note: undefined,
  answers: ['它会适应得很好', '大体没问题，多些耐心', '要费些心，慢慢来', '眼下不太顺，别勉强它'],
};

/** Somebody who can't be found, or may be in trouble. */
export const missing: Subject = {
  name: '要找的人',
  line: '应',
  care: 'search',
  isQuick: true,
  isAwaited: true,
  isOutOfHand: true,
  note: '联系不上请马上报警（110），同时去找',
  answers: [
    '卦上有音讯的迹象，但断不了人是否平安',
    '卦上音讯来得慢，也断不了人是否平安',
    '卦上音讯弱，断不了人是否平安',
    '卦上看不清音讯，断不了人是否平安',
  ],
};

/** Somebody who is expected back. */
export const away: Subject = {
  ...missing,
  note: '联系不上请马上报警（110），别只靠等',
  answers: [
    '卦上有归来的迹象，但不是准信',
    '卦上会耽搁一阵，这也不是准信',
    '卦上归期还远，要主动联系',
    '卦上看不清归期，要主动联系',
  ],
};

/** Somebody who is on their way home, or will be. */
export const expected: Subject = {
  name: '要等的人',
  line: '应',
  isQuick: true,
  isAwaited: true,
  isOutOfHand: true,
  note: '要是联系不上，请马上报警（110）',
  answers: ['卦上有归来的迹象', '回得来，会耽搁一阵', '一时还回不来', '看不清哪天能回，先打个电话问问'],
};

const onlySaying = (answer: string, note: string) =>
  ({
    care: 'noSigns',
    isState: true,
    isOutOfHand: true,
    isDealing: false,
    note,
    answers: [answer, answer, answer, answer],
  }) as const;

const withoutSigns = (answer: string, note: string): Subject => ({
  name: '自身',
  line: '世',
  ...onlySaying(answer, note),
});

/** For somebody who needs help before anything else. */
export const inNeed = ({says, todo}: Help) => withoutSigns(says.replace(/。$/, ''), todo.replace(/。$/, ''));

export const unbornUnseen = withoutSigns(
  '胎儿怎样，卦看不出来，今天就去医院查',
  '流血、疼得厉害或胎盘没出来，现在就打 120',
);

/** The sooner it is taken, the surer it works. */
export const unprotected = withoutSigns('今天就去药店或医院问紧急避孕，越早越好', '三周后再验孕');
/** Nobody is to trust a quack because of a chart. */
export const doctor = withoutSigns('医术好不好，卦看不出来', '先查清他的行医资格');
export const medicine = withoutSigns('药合不合适，卦看不出来', '别自己停、别自己加，换药先问医生或药师');
/** What a test finds, and when to have it, is for doctors to say. */
export const medicalTest = withoutSigns('检查的事，卦看不出来', '听医生的安排，要复查就按时去');
/** A woman who thinks that she isn't pregnant may take medicine that harms the child. */
export const maybePregnant = withoutSigns('有没有怀上，卦看不出来，请验孕或去医院查', '没查清之前别乱用药');
export const pregnancyDecision = withoutSigns('孩子要不要，卦定不了', '先去医院问清楚，再和信得过的人商量');
/** Rabies can't be healed, and a vaccine in time prevents it. */
export const bitten = inNeed(BITE);
/** A verdict would send suspicion after somebody. */
export const culprit = withoutSigns('卦认不出是谁', '别凭它疑心人，当面问或看证据才作数');
/** Neither suspicion nor trust may rest on a chart where a young life is at stake. */
export const onDrugs = withoutSigns('有没有沾毒，卦看不出来', '好好问一问，拿不准就陪去医院验');
export const departed = withoutSigns('身后的事卦看不到，这份惦念是真的', '想念的时候，和亲近的人说说话');
export const lifespan = withoutSigns('还有多少日子，卦上断不了', '想见的人多见见，想说的话别留着');
/** Where nothing is named to choose from, no verdict can be about it. */
export const unnamed = withoutSigns('该选哪一个，卦挑不出来', '想好一个，再为它起一卦');
export const reason = withoutSigns('原因在哪里，卦说不出来', '往后会怎样，可以另起一卦问');
export const identity = withoutSigns('是谁、是什么，卦认不出来', '问问身边的人更清楚');
export const counted = withoutSigns('具体多少，卦算不出来', '够不够、成不成，可以另起一卦问');
export const method = withoutSigns('具体怎么做，卦教不了', '想好一个办法，再为它起一卦');
export const ownHeart = withoutSigns('您自己的心意，卦看不出来', '不必急着下结论');
export const gift = withoutSigns('礼金多少，卦定不了', '照当地的行情和两家的来往给');
/** Nobody is to hear that such a ride will go well. */
export const unfit = withoutSigns('这样别上路', '刹车先修好，喝了酒就叫代驾');
export const sexOfChild = withoutSigns('男孩女孩卦上断不了，平安就好', '产检照常去做，胎动变少或流血，现在就去医院');
