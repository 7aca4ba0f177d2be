import type {MemberName} from '../../ground/account/index.ts';
import type {lengths} from '../films/index.ts';

type Film = keyof typeof lengths;
type Seeded = {
  /** The number of its cover. */
  cover: number;
  subject: string;
  by: MemberName;
  forumId: number;
  /** In yuan. */
  price?: number;
  days: number;
  about: string;
  lessons: readonly (readonly [title: string, film: Film])[];
  /** What goes with its first lesson: its name, its file, how many pages and bytes it has. */
  paper?: readonly [name: string, file: string, pages: number, size: number];
};

const [START, READ, WHEN, BOOKS] = [12501, 12502, 12503, 12504];

/** The gallery that an empty database starts with. Its films, covers and papers are drawn by `scripts/lessons.ts`. */
export const seededCourses: readonly Seeded[] = [
  {
    cover: 1,
    subject: '六爻装卦从头学',
    by: '沈知微',
    forumId: START,
    price: 30,
    days: 64,
    about:
      '从三枚铜钱开始，把一卦完整地装出来：定世应、配地支、排六亲和六神，最后看动爻变成什么。\n六节课用的是同一卦，一步一步往上加，学完就能看懂排盘页上的每一个字。\n课件是六十四卦的装卦表，忘了哪一卦，翻一下就有。',
    lessons: [
      ['三枚铜钱，摇出六爻', 'coins'],
      ['认八宫，定世应', 'palace'],
      ['纳甲：给六爻配地支', 'najia'],
      ['六亲怎么定', 'kin'],
      ['六神，从日干排起', 'spirits'],
      ['动爻变出变卦', 'change'],
    ],
    paper: ['六十四卦装卦表', 'hexagrams', 8, 258_977],
  },
  {
    cover: 2,
    subject: '天干数完，就是旬空',
    by: '温如许',
    forumId: START,
    days: 41,
    about: '旬空是新手最容易糊涂的地方。其实只要会数天干，十秒钟就能找出来。\n第二节给出六旬各空什么，不想背也有办法。',
    lessons: [
      ['旬空怎么找', 'voids'],
      ['六旬各空什么', 'decades'],
    ],
  },
  {
    cover: 3,
    subject: '五行生克，一圈就记住',
    by: '程砚秋',
    forumId: START,
    days: 88,
    about: '断卦离不开生克。两节课，一张图：挨着的相生，隔一个的相克。',
    lessons: [
      ['五行相生', 'makes'],
      ['五行相克', 'holds'],
    ],
  },
  {
    cover: 4,
    subject: '干支三课：一天到六十年',
    by: '韩松年',
    forumId: START,
    price: 6,
    days: 120,
    about: '教了半辈子书，还是觉得基础最要紧。\n十天干、十二地支、六十甲子，一课讲一样，慢慢来。',
    lessons: [
      ['十天干', 'stems'],
      ['十二地支', 'branches'],
      ['六十甲子', 'sixty'],
    ],
  },
  {
    cover: 5,
    subject: '从乾到大有：乾宫八卦怎么来的',
    by: '沈知微',
    forumId: START,
    days: 23,
    about: '八宫不用死记。看一遍乾卦怎么一爻一爻变到大有，其余七宫都是同一个走法。',
    lessons: [['从乾到大有', 'family']],
  },
  {
    cover: 6,
    subject: '用神怎么取',
    by: '周慎之',
    forumId: READ,
    price: 20,
    days: 52,
    about:
      '用神取错，后面全错。\n第一节讲六亲各管什么事，第二节讲世和应，第三节讲用神不在卦里怎么办。\n课件是一张对照表，问什么看什么，一目了然。',
    lessons: [
      ['六亲各管什么事', 'usegod'],
      ['世是自己，应是对方', 'worldother'],
      ['用神不上卦，找伏神', 'hidden'],
    ],
    paper: ['六亲取用神一览', 'gods', 1, 196_605],
  },
  {
    cover: 7,
    subject: '动爻变了，是好是坏',
    by: '陆怀舟',
    forumId: READ,
    price: 12,
    days: 35,
    about: '卦里谁动了，事情就从谁那里起。动了以后变成什么，决定它往哪里走：进还是退，生还是克。',
    lessons: [
      ['进神和退神', 'advance'],
      ['回头生，回头克', 'back'],
    ],
  },
  {
    cover: 8,
    subject: '六冲六合看聚散',
    by: '谢听澜',
    forumId: READ,
    price: 12,
    days: 17,
    about: '一卦拿到手，先看它是冲是合，心里就有了三分底。哪十卦是六冲，哪八卦是六合，两节课看全。',
    lessons: [
      ['六冲卦：事情容易散', 'clash'],
      ['六合卦：事情能合到一处', 'harmony'],
    ],
  },
  {
    cover: 9,
    subject: '谁在帮你，谁在拦你',
    by: '顾南乔',
    forumId: READ,
    price: 9,
    days: 9,
    about: '用神不是一个人在战斗。原神在后面送力气，忌神当面拦着，仇神躲在暗处。认清这三位，断卦就有了人情味。',
    lessons: [['原神、忌神、仇神', 'helpers']],
  },
  {
    cover: 10,
    subject: '旺相休囚死，一圈记住四季',
    by: '叶闻溪',
    forumId: WHEN,
    price: 9,
    days: 29,
    about: '同样一个爻，春天有力，秋天就没力。先看季节，再看起卦那个月、那一天。',
    lessons: [
      ['旺相休囚死', 'seasons'],
      ['月建和日辰', 'monthday'],
    ],
  },
  {
    cover: 11,
    subject: '应期从哪里看',
    by: '贺南山',
    forumId: WHEN,
    price: 20,
    days: 13,
    about:
      '“什么时候有结果”，是问得最多的一句。\n静的、动的、空的，各有各的等法。三节课，三种情形，都用地支转一圈来讲。',
    lessons: [
      ['静爻：逢值、逢冲', 'still'],
      ['动爻：逢值、逢合', 'moving'],
      ['旬空：等它回来', 'void'],
    ],
  },
  {
    cover: 12,
    subject: '《周易》乾坤两卦，一爻一爻读',
    by: '温如许',
    forumId: BOOKS,
    price: 10,
    days: 72,
    about: '乾是一条龙从潜伏到飞天，坤是大地从结霜到入冬。原文就那么几句，配上白话，读完会发现说的都是人。',
    lessons: [
      ['乾卦：一条龙的一生', 'qian'],
      ['坤卦：大地的脾气', 'kun'],
    ],
  },
  {
    cover: 13,
    subject: '老口诀，今天还管用',
    by: '韩松年',
    forumId: BOOKS,
    price: 8,
    days: 5,
    about: '从前学卦，先背歌诀。安世应、排六神、推月干，三首短歌，背下来一辈子不用查表。',
    lessons: [
      ['安世应歌', 'worldsong'],
      ['六神歌', 'spiritsong'],
      ['五虎遁：年上起月', 'tigersong'],
    ],
  },
];
