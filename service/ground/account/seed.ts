import type {Database} from '../database.ts';
import {DAY} from '../limits.ts';
import {seedUser} from './users.ts';

/** People of the first community, by the name that other features' seeds call them. */
const members = {
  沈知微: {
    gender: 2,
    masterLevel: 6,
    zyCircleLevel: 7,
    accuracyRate: 91.2,
    feedbackRate: 96,
    point4: 12_680,
    biography: '六爻二十年，先断事，后论理。',
    days: 1460,
  },
  周慎之: {
    gender: 1,
    masterLevel: 5,
    zyCircleLevel: 6,
    accuracyRate: 88.4,
    bzAccuracyRate: 90.5,
    feedbackRate: 92,
    point4: 8_430,
    biography: '八字为体，六爻为用。问事请写清前因。',
    days: 1210,
  },
  顾南乔: {
    gender: 2,
    masterLevel: 4,
    zyCircleLevel: 5,
    accuracyRate: 86.7,
    feedbackRate: 94,
    point4: 5_260,
    biography: '主看感情与事业，回复慢，但每卦必细看。',
    days: 940,
  },
  陆怀舟: {
    gender: 1,
    masterLevel: 3,
    zyCircleLevel: 5,
    accuracyRate: 84.1,
    bzAccuracyRate: 82,
    feedbackRate: 90,
    point4: 3_970,
    biography: '寻物、出行、官非。欢迎反馈应期。',
    days: 700,
  },
  温如许: {
    gender: 2,
    masterLevel: 2,
    zyCircleLevel: 4,
    accuracyRate: 81.5,
    feedbackRate: 88,
    point4: 2_150,
    biography: '读《增删卜易》第九遍。',
    days: 520,
  },
  程砚秋: {
    gender: 1,
    masterLevel: 1,
    zyCircleLevel: 3,
    accuracyRate: 79.8,
    feedbackRate: 85,
    point4: 1_240,
    biography: '白天写代码，晚上看卦。',
    days: 330,
  },
  林小满: {gender: 2, zyCircleLevel: 2, feedbackRate: 100, point4: 460, biography: '考研中，问学业比较多。', days: 260},
  赵一鸣: {gender: 1, zyCircleLevel: 2, feedbackRate: 75, point4: 320, biography: '', days: 210},
  何以宁: {gender: 2, zyCircleLevel: 1, feedbackRate: 80, point4: 180, biography: '有事问卦，无事读书。', days: 150},
  许清川: {gender: 1, zyCircleLevel: 1, feedbackRate: 60, point4: 90, biography: '开一家小茶馆。', days: 96},
  苏晚晴: {gender: 2, zyCircleLevel: 1, feedbackRate: 50, point4: 60, biography: '', days: 41},
  方大有: {gender: 1, zyCircleLevel: 1, feedbackRate: 0, point4: 20, biography: '新人报到，请多指教。', days: 6},
  // Quarrels with masters, some of whom have blocked him.
  钱不凡: {gender: 1, zyCircleLevel: 1, feedbackRate: 10, point4: 40, biography: '不准不给钱。', days: 30},
  孟青崖: {
    gender: 1,
    masterLevel: 2,
    zyCircleLevel: 4,
    accuracyRate: 78.6,
    feedbackRate: 86,
    point4: 1820,
    biography: '先立象，再定数。',
    days: 610,
  },
  韩松年: {
    gender: 1,
    masterLevel: 3,
    zyCircleLevel: 5,
    accuracyRate: 83.2,
    feedbackRate: 91,
    point4: 2960,
    biography: '退休教师，看卦四十年，不急不躁。',
    days: 1105,
  },
  秦晚舟: {
    gender: 2,
    masterLevel: 1,
    zyCircleLevel: 3,
    accuracyRate: 77.4,
    feedbackRate: 89,
    point4: 930,
    biography: '写字、喝茶、摇卦。',
    days: 402,
  },
  白牧之: {
    gender: 1,
    masterLevel: 1,
    zyCircleLevel: 3,
    accuracyRate: 71.3,
    feedbackRate: 82,
    point4: 410,
    biography: '错卦都留着，常回来复盘。',
    days: 287,
  },
  谢听澜: {
    gender: 2,
    masterLevel: 2,
    zyCircleLevel: 4,
    accuracyRate: 82.1,
    feedbackRate: 93,
    point4: 1740,
    biography: '多问一句，少断一分。',
    days: 566,
  },
  罗半山: {
    gender: 1,
    masterLevel: 1,
    zyCircleLevel: 3,
    accuracyRate: 76.8,
    feedbackRate: 84,
    point4: 860,
    biography: '住在半山，晚上回复。',
    days: 448,
  },
  姜若水: {
    gender: 2,
    masterLevel: 1,
    zyCircleLevel: 3,
    accuracyRate: 78.9,
    feedbackRate: 90,
    point4: 1020,
    biography: '感情、子女问得多，也断得多。',
    days: 371,
  },
  裴明远: {
    gender: 1,
    masterLevel: 1,
    zyCircleLevel: 2,
    accuracyRate: 64.5,
    feedbackRate: 80,
    point4: 230,
    biography: '初学，欢迎指正。',
    days: 122,
  },
  叶闻溪: {
    gender: 2,
    masterLevel: 2,
    zyCircleLevel: 4,
    accuracyRate: 80.3,
    feedbackRate: 87,
    point4: 1390,
    biography: '喜欢在旧卦里找新意。',
    days: 530,
  },
  贺南山: {
    gender: 1,
    masterLevel: 3,
    zyCircleLevel: 4,
    accuracyRate: 82.7,
    feedbackRate: 92,
    point4: 2240,
    biography: '先宽心，再看卦。',
    days: 835,
  },
};
export type MemberName = keyof typeof members;

export function seedMembers(db: Database) {
  const now = Date.now();
  for (const [nickName, {days, ...member}] of Object.entries(members)) {
    const isMaster = 'masterLevel' in member;
    seedUser(db, {...member, nickName, createdAt: now - days * DAY, isNewEnterState: isMaster ? 1 : 0});
  }
  const follow = (userId: number, followedId: number, days: number) =>
    db.insert('attention', {userId, followedId, at: now - days * DAY});
  const [shen, zhou, gu, lu, , , lin, zhao, he, xu] = Object.keys(members).map(name =>
    memberId(db, name as MemberName),
  );
  for (const [index, asker] of [lin, zhao, he, xu].entries()) {
    follow(asker, shen, 30 - index);
    follow(asker, index % 2 ? zhou : gu, 20 - index);
  }
  follow(shen, zhou, 400);
  follow(zhou, shen, 399);
  follow(lu, shen, 310);
  for (const master of [shen, gu]) db.insert('blacklist', {userId: master, blackId: memberId(db, '钱不凡')});
}

class Missing extends Error {}
/** For what a seed speaks of, and isn't there. */
export function missing(text: string): never {
  throw new Missing(text);
}

/** The id of a seeded member, for the seeds of other features. */
export function memberId(db: Database, name: MemberName) {
  const member = db.get<{id: number}>('SELECT id FROM user WHERE nickName = ? ORDER BY id', name);
  return (member ?? missing(`nobody is called ${name}`)).id;
}

/**
 * Seeds each of these. A feature that comes to an older database may speak of members who have left or changed their names since:
 * what needs them is left out, and the log says so.
 */
export function seedEach<Seed>(db: Database, seeds: Iterable<Seed>, put: (seed: Seed) => void) {
  for (const seed of seeds)
    try {
      db.transaction(() => put(seed));
    } catch (error) {
      if (!(error instanceof Missing)) throw error;
      console.warn(`A part of the example community was left out: ${error.message}.`);
    }
}
