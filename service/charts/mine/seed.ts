import type {Database} from '../../ground/database.ts';
import {memberId, seedEach, type MemberName} from '../../ground/account/index.ts';
import {GroupType} from './lists.ts';

/** Which of their charts somebody has put where, by a word of the question. */
const seeds: {by: MemberName; groupName: string; words: string[]}[] = [
  {by: '林小满', groupName: '学业', words: ['考研']},
  {by: '许清川', groupName: '茶馆', words: ['铺面', '供货商']},
  {by: '许清川', groupName: '家里人', words: ['母亲']},
  {by: '苏晚晴', groupName: '感情', words: ['前任']},
];

export function seedGroups(db: Database) {
  seedEach(db, seeds, ({by, groupName, words}) => {
    const userId = memberId(db, by);
    const groupType = GroupType.MY_PAI_PAN;
    const groupId = db.insert('chartGroup', {userId, groupType, groupName});
    for (const word of words)
      db.run(
        `INSERT INTO chartInGroup SELECT userId, ?, id, ? FROM chart WHERE userId = ? AND instr(desc, ?)`,
        groupType,
        groupId,
        userId,
        word,
      );
  });
}
