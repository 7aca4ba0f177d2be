import {type MemberName, memberId, seedEach} from '../../ground/account/index.ts';
import type {Database} from '../../ground/database.ts';

const open: MemberName[] = ['沈知微', '周慎之', '顾南乔', '温如许', '程砚秋'];

/** Most masters of the first community take orders; 陆怀舟 has a rest. */
export function seedHall(db: Database) {
  seedEach(db, open, name => {
    db.insert('appointSwitch', {userId: memberId(db, name), isOpen: 1, rulesReadAt: Date.now()});
  });
}
