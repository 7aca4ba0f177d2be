import type {Liuqing} from '../guaxiang.ts';

/** How a matter stands, from the use god's strength: well, rather well, rather badly, badly. */
export type Grade = 0 | 1 | 2 | 3;

export type Subject = {
  /** What the use god stands for here. */
  name: string;
  /** What each grade means for it. */
  outcomes: Record<Grade, string>;
  /** Decided within days; other matters take months. */
  isQuick?: boolean;
  /** What has to come along for it to be settled, such as the letter of appointment for a post. */
  companion?: {liuqing: Liuqing; name: string};
  /** Two sides have to come together, or to stay so. */
  isUnion?: boolean;
  /** Whom the response line stands for, where there is such a one. */
  other?: string;
  /** What comes towards the asker comes soon, even where it presses them. */
  isAwaited?: boolean;
  /** Nobody can do anything about it. */
  isOutOfHand?: boolean;
};

const grades = (...[well, rather, hardly, badly]: [string, string, string, string]): Subject['outcomes'] => ({
  0: well,
  1: rather,
  2: hardly,
  3: badly,
});

const LOVE: Subject = {
  name: '对方',
  isUnion: true,
  other: '对方',
  outcomes: grades(
    '情意是实的，可以主动走近一步',
    '有情分在，只是来得慢，细水长流为好',
    '对方还在迟疑，逼得紧反而退',
    '眼下缘分浅，强求只会伤神',
  ),
};

const OTHER: Subject = {
  name: '所问之事',
  outcomes: grades(
    '事情能成，放手去做',
    '有成的可能，要自己多使力',
    '阻力大于助力，先缓一缓',
    '眼下难成，不如另作打算',
  ),
};

/** By question category. */
const subjects: Record<number, Subject> = {
  1: {
    name: '职位',
    companion: {liuqing: '父母', name: '任命文书'},
    outcomes: grades(
      '职位有根，上升的机会握得住',
      '机会是有的，要靠自己争取',
      '暂时动不了，先把手上的守稳',
      '位置不稳，这段时间不宜提要求',
    ),
  },
  2: LOVE,
  3: LOVE,
  4: {
    name: '财',
    other: '生意的另一方',
    isAwaited: true,
    outcomes: grades(
      '财有源头，可以做',
      '有利可图，利润要比预想的薄',
      '投入多、回得慢，小做可以，大做不宜',
      '财气散，这笔钱不要投',
    ),
  },
  5: {
    name: '子女',
    outcomes: grades(
      '胎气有力，喜讯可期',
      '有希望，只是时候未到',
      '还要调养，别给自己压力',
      '眼下难有消息，先请医生看过再说',
    ),
  },
  6: {
    name: '成绩',
    companion: {liuqing: '官鬼', name: '名次'},
    outcomes: grades(
      '文书得力，成绩会比预估的好',
      '够得着，要防一两处失手',
      '在线边上，剩下的时间补短板',
      '这一次把握不大，要留好退路',
    ),
  },
  7: {
    name: '身体',
    isOutOfHand: true,
    outcomes: grades('元气足，恢复得快', '底子还在，养得住', '恢复慢，不可大意', '体力亏得多，要当回事来治'),
  },
  8: {
    name: '雨',
    isQuick: true,
    isOutOfHand: true,
    outcomes: grades('雨意足，会下，而且不小', '有雨，下不久', '多云为主，零星几点', '下不起来'),
  },
  9: {
    name: '自身',
    outcomes: grades('运势有力，可以进取', '平稳向上，贵在持续', '起伏较多，守比攻好', '耗力的时候，少开新局'),
  },
  10: {
    name: '自身',
    isQuick: true,
    outcomes: grades(
      '精神足，想办的事这几天就办',
      '平顺，小事能成',
      '容易白忙，别把日程排满',
      '诸事不顺手，能推的先推',
    ),
  },
  11: {
    name: '官府',
    other: '对方当事人',
    outcomes: grades('官府会认真办，拖不久', '案子会有结论，要等', '推进慢，证据要自己补', '不容易有说法，和解更划算'),
  },
  12: {
    name: '行程',
    isQuick: true,
    outcomes: grades('一路平顺', '大体顺利，有一两处耽搁', '变数多，行程要留余地', '能改期就改期'),
  },
  13: {
    name: '失物',
    isQuick: true,
    isAwaited: true,
    outcomes: grades('东西还在，找得回来', '能找到，要多翻几处', '被压住或经了别人的手，不好找', '多半回不来了'),
  },
  15: {
    name: '录用',
    companion: {liuqing: '父母', name: '录用通知'},
    other: '用人单位',
    isQuick: true,
    outcomes: grades(
      '录用有望，等通知就好',
      '在考虑之列，可以去问一声',
      '有更合适的人在前面',
      '这一家希望不大，别停下投别家',
    ),
  },
  16: {
    name: '行人',
    isUnion: true,
    isQuick: true,
    isAwaited: true,
    outcomes: grades(
      '人平安，很快有音讯',
      '人没有事，被别的事绊住了',
      '一时回不来，要主动去联系',
      '情形不明，别只靠等，尽快多方去找',
    ),
  },
  17: {
    name: '消息',
    isQuick: true,
    isAwaited: true,
    outcomes: grades('消息是真的，很快就到', '会有回音，比约定的晚', '消息虚，别当真', '等不来，换个渠道去问'),
  },
  18: {
    name: '房屋',
    other: '房主或买家',
    outcomes: grades('房子安稳，可以定', '合用，价钱和细节还要谈', '有隐患，看仔细再说', '不合适，另选一处'),
  },
  26: {
    name: '行情',
    isAwaited: true,
    outcomes: grades('势头在，有利可取', '有小利，见好就收', '上不去，别加仓', '走弱，先保本'),
  },
};

export const subjectOf = (category: number) => subjects[category] ?? OTHER;

/** What a relation brings when it helps, and what to make of that. */
export const HELP: Record<Liuqing, {says: string; advice: string}> = {
  父母: {says: '长辈、文书上有助力', advice: '多请教长辈和内行，把材料备足'},
  兄弟: {says: '有同辈、同行搭手', advice: '找靠得住的朋友一起办'},
  子孙: {says: '有办法，心里也踏实', advice: '用自己的手艺和新办法去打开局面'},
  妻财: {says: '钱和资源跟得上', advice: '该花的钱别省'},
  官鬼: {says: '有上级或正规渠道推一把', advice: '走正规渠道，请有名分的人出面'},
};

/** The same for what harms. */
export const HARM: Record<Liuqing, {says: string; advice: string}> = {
  父母: {says: '手续、文书或长辈的意见在拖后腿', advice: '先把手续和约定理清，别急着签字'},
  兄弟: {says: '有人来争、来分，开支也大', advice: '钱和话都先说清楚，别替人垫付'},
  子孙: {says: '心思散了，不肯受约束', advice: '收住性子，按规矩来'},
  妻财: {says: '为钱或眼前的好处分了心', advice: '别为眼前的好处乱了主次'},
  官鬼: {says: '有是非、规矩或身体上的压力', advice: '避开是非，累了就先歇一歇'},
};
