import {action, flag, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, isPicture} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {userOf} from '../account/index.ts';

/** Of a change that was refused, told as a number: the app has its own words for each. */
const Result = {CHANGED: 1, FORMAT: -1, BANNED_WORD: -12, EXISTED: -13} as const;

/** Two to six wide signs, of which two narrow ones make one. */
const WIDE = /\p{Script=Han}/u;
const NARROW = /[\p{L}\p{M}\p{N}·._-]/u;
/** Nobody shall be taken for the operator. */
const BANNED = /官方|客服|管理员|系统消息|ruvazu/i;

const weightOf = (name: string) =>
  [...name].reduce((sum, sign) => sum + (WIDE.test(sign) ? 1 : NARROW.test(sign) ? 0.5 : Number.NaN), 0);

function faultOf(db: Database, name: string, userId: number) {
  const weight = weightOf(name);
  if (!(weight >= 2 && weight <= 6)) return Result.FORMAT;
  if (BANNED.test(name)) return Result.BANNED_WORD;
  // Two masters of one name could not be told apart.
  return db.get('SELECT 1 FROM user WHERE nickName = ? AND id <> ?', name, userId) ? Result.EXISTED : undefined;
}

const WORDS = {
  [Result.FORMAT]: '昵称用 2 到 6 个汉字，或 4 到 12 个字母、数字',
  [Result.BANNED_WORD]: '昵称里有不能用的词',
  [Result.EXISTED]: '这个昵称已经有人用了',
};

const OFTEN = {most: 30, span: HOUR};
const MAN = 1;
const WOMAN = 2;

export const personalData = {
  /** Changes what people see of the caller. The names of fields are the app's, and say nothing of how they are kept. */
  updateUserInfo: action(
    {fieldName: text(20), modifyValue: text(40), userId: whole(0)},
    ({fieldName, modifyValue}, {db, userId}) => {
      if (fieldName !== 'nick_Name') refuse('不能修改这一项');
      const fault = faultOf(db, modifyValue, userId);
      if (fault) return {result: fault};
      db.update('user', userId, {nickName: modifyValue});
      return {result: Result.CHANGED};
    },
    OFTEN,
  ),

  /** What features that look for people ask for first. What is left out stays as it is. */
  saveUserInfo: action(
    {
      birthTime: text(16),
      isLunar: flag(),
      isLeapMonth: flag(),
      nickName: text(40),
      gender: whole(0),
      gid: whole(0),
    },
    ({birthTime, nickName, gender}, {db, userId}) => {
      // Who keeps the name that they have is not asked how it was made.
      const fault = nickName === userOf(db, userId)!.nickName ? undefined : faultOf(db, nickName, userId);
      if (fault) refuse(WORDS[fault]);
      if (gender && gender !== MAN && gender !== WOMAN) refuse('请选择性别');
      const time = Date.parse(`${birthTime.replace(' ', 'T')}:00+08:00`);
      if (birthTime && !(time <= Date.now())) refuse('请选择出生时间');
      db.update('user', userId, {nickName, gender: gender || undefined, birthday: birthTime || undefined});
      return {};
    },
    OFTEN,
  ),

  saveAvatar: action(
    {fileId: whole()},
    ({fileId}, {db, files, userId}) => {
      const record = `avatar ${userId}`;
      files.release(record);
      const [file] = files.use(userId, [fileId], record);
      if (!isPicture(file.ext)) refuse('请选择一张图片');
      const value = addressOf(file);
      db.update('user', userId, {avatar: value});
      return {value};
    },
    OFTEN,
  ),
};

/** Whether the caller still bears the name that everyone starts with. */
export const isUserDefaultName = action({}, (_, {db, userId}) => ({
  isUserDefaultName: userOf(db, userId)!.nickName === `易友${userId}`,
}));
