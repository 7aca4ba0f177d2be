import {Converter} from 'opencc-js/t2cn';
import {refuse} from '../action.ts';
import type {Database} from '../database.ts';

/** Nobody shall be taken for the operator. */
export const BANNED = /官方|客服|管理员|系统消息|已注销|ruvazu/i;
/** The same for who reads names in English or Japanese. */
const BANNED_ABROAD = /official|support|公式|运营/;

const simplified = Converter({from: 't', to: 'cn'});

/** Greek and Cyrillic letters, and the Latin ones that they look like. */
const [FOREIGN, LATIN] = ['аеіорсухαικνορυχ', 'aeiopcyxaikvopux'];

/** What a reader takes a name for: blanks, dots, accents, width and the way of writing make no other one of it. */
const readAs = (name: string) =>
  simplified(name.normalize('NFKD'))
    .toLowerCase()
    // A few letters are as empty as a blank.
    .replace(/[^\p{L}\p{N}]|\p{Default_Ignorable_Code_Point}/gu, '')
    .replace(/[\p{Script=Greek}\p{Script=Cyrillic}]/gu, sign => LATIN[FOREIGN.indexOf(sign)] ?? sign);

type NameFault = 'BANNED_WORD' | 'EXISTED';

export const NAME_FAULTS: Record<NameFault, string> = {
  BANNED_WORD: '昵称里有不能用的词',
  EXISTED: '这个昵称已经有人用了',
};

/** Why nobody, or nobody but this user, may bear a name. Whoever takes one is asked here, whichever way it comes. */
export function nameFault(db: Database, name: string, userId = 0): NameFault | undefined {
  const read = readAs(name);
  // Nor shall anybody go without a name.
  if (!read || BANNED.test(read) || BANNED_ABROAD.test(read)) return 'BANNED_WORD';
  if (db.get('SELECT 1 FROM user WHERE nickName = ? AND id <> ?', name, userId)) return 'EXISTED';
  // Two masters of one name could not be told apart, nor a master from who pretends to be one.
  const masters = db.all<{nickName: string}>(
    'SELECT nickName FROM standing JOIN user ON user.id = userId WHERE masterLevel > 0 AND userId <> ?',
    userId,
  );
  return masters.some(({nickName}) => readAs(nickName) === read) ? 'EXISTED' : undefined;
}

/** The name that everyone starts with, and which the operator gives back to who had a bad one. */
export const firstName = (userId: number) => `易友${userId}`;

/** For names that come with other data. Chinese characters count 1, others a half; 10 is the most. */
export function checkNickName(db: Database, given: string, userId?: number) {
  const length = [...given].reduce((sum, sign) => sum + (/\p{Script=Han}/u.test(sign) ? 1 : 0.5), 0);
  if (length > 10 || !/^[\p{L}\p{M}\p{N}·._-]*$/u.test(given)) refuse('昵称格式错误');
  const fault = given && nameFault(db, given, userId);
  if (fault) refuse(NAME_FAULTS[fault]);
}
