import type {Subject} from '../Subject.ts';

/** What stands in the asker's own line. */
export const own = {name: '自身', line: '世'} as const;

export const anything: Subject = {
  ...own,
  isState: true,
  isUnknown: true,
  answers: ['卦上助力多，阻力少', '卦上有助力，不算多', '卦上助力不够', '卦上阻力大，助力少'],
};

/** They ask how a thing will be. Where people are concerned, nobody knows whose good it would be. */
export const outlook: Subject = {...anything, answers: ['卦上看好', '卦上大体看好', '卦上不太看好', '卦上不看好']};

/** What it is stays unknown, but the asker wants it to succeed. */
export const undertaking: Subject = {
  ...own,
  name: '这件事',
  answers: ['能行，这件事顺', '能行，要多费些工夫', '不太容易', '眼下还不行'],
};

/** They fear a small thing that goes wrong. Whether somebody gets hurt is never answered so. */
export const mishap: Subject = {
  ...own,
  name: '这件事',
  isState: true,
  answers: ['不会的', '多半不会，留个心就好', '有这个可能，先有个准备', '多半会，早些做准备'],
};

/** What something strange may mean: nobody can tell what it was. */
export const omen: Subject = {
  ...own,
  isState: true,
  answers: ['是好兆头，不用多想', '没有大碍，不用多想', '有些不顺，近来多留个心', '不太顺，近来凡事小心'],
};

/** Whatever it is, they only ask when. */
export const awaited: Subject = {
  ...undertaking,
  answers: ['快了', '还要等一等', '一时还早', '眼下还看不到'],
};

/** A day that they are free to choose. */
export const goodDay: Subject = {
  ...undertaking,
  name: '日子',
  isQuick: true,
  answers: ['好日子不远', '有合适的日子', '日子要往后放一放', '近期的日子不太合适'],
};

/** One chart decides one thing: of two ways it weighs the one that is named first. */
export const firstOfTwo: Subject = {
  ...own,
  name: '前一个选择',
  isState: true,
  isUnknown: true,
  note: '一卦只断一件事，后一个要另起一卦',
  answers: [
    '前一个顺，卦上助力多',
    '前一个还行，卦上助力不算多',
    '前一个不太顺，卦上助力不够',
    '前一个不顺，卦上阻力大',
  ],
};

export const choice: Subject = {
  ...own,
  name: '这个选择',
  isState: true,
  isUnknown: true,
  answers: [
    '这样做顺，卦上助力多',
    '这样做还行，卦上助力不算多',
    '这样做不太顺，卦上助力不够',
    '这样做不顺，卦上阻力大',
  ],
};

/** Something that has been bought, or is to be. */
export const soundThing: Subject = {
  name: '东西',
  line: '妻财',
  isState: true,
  answers: ['没有看出大毛病', '大体靠得住，有些小毛病', '有隐患，要看仔细', '靠不住，先别定下来'],
};
