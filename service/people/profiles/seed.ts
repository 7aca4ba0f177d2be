import type {Database} from '../../ground/database.ts';
import {type MemberName, memberId, seedEach} from '../../ground/account/index.ts';

/** What the masters of the first community say of themselves: for how many years they have read charts, and for what they want to be asked. */
const masters: Partial<Record<MemberName, [years: number, types: number[], profile: string]>> = {
  沈知微: [
    20,
    [15, 3, 6],
    '学六爻二十年，断卦先看用神旺衰，再论应期。不说模棱两可的话，断错了也认。求职、感情、考试问得最多，请把前因写清楚，我会回得更细。',
  ],
  周慎之: [
    16,
    [4, 1, 18],
    '八字为体，六爻为用。做过十年生意，财运与合作的卦看得最多。问事请写清前因，也请事后告诉我准不准。',
  ],
  顾南乔: [11, [3, 2], '主看感情与事业。回复慢，但每卦必细看，一定说清楚从哪一爻看出来的。'],
  陆怀舟: [8, [13, 12, 11], '寻物、出行、官非。欢迎反馈应期，对错都请说一声。'],
  温如许: [5, [6], '读《增删卜易》第九遍。学业类的卦看得多一些。'],
};

export function seedProfiles(db: Database) {
  seedEach(db, Object.entries(masters), ([name, [years, types, profile]]) => {
    const userId = memberId(db, name as MemberName);
    db.insert('masterProfile', {userId, profile, since: new Date().getFullYear() - years});
    for (const type1 of types) db.insert('goodType', {userId, type1});
  });
}
