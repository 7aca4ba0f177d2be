import {action, flag, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import {BANNED} from '../../ground/account/index.ts';
import {addressOf, isPicture} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {chooseAnew} from './hidingFaces.ts';
import {isDefaultName, nameAllowance, rename, renameOrRefuse, Result} from './names.ts';

const OFTEN = {most: 30, span: HOUR};
const MAN = 1;
const WOMAN = 2;

function changeAvatar({db, files, userId}: UserContext, fileIds: string) {
  const [file] = files.show(userId, [Number(fileIds.split(',')[0])], `avatar ${userId}`);
  if (!file || !isPicture(file.ext)) refuse('请选择一张图片');
  const value = addressOf(file);
  chooseAnew(db, userId, 'avatar');
  db.update('user', userId, {avatar: value});
  return {result: Result.CHANGED, value};
}

function changeGender({db, userId}: UserContext, value: string) {
  const gender = Number(value);
  if (gender !== MAN && gender !== WOMAN) refuse('请选择性别');
  db.update('user', userId, {gender});
  return {result: Result.CHANGED};
}

function changeBiography({db, userId}: UserContext, value: string) {
  const biography = value.replace(/\s+/g, ' ').trim();
  if (BANNED.test(biography)) refuse('简介里有不能使用的词');
  chooseAnew(db, userId, 'biography');
  db.update('user', userId, {biography});
  return {result: Result.CHANGED};
}

type Change = (context: UserContext, value: string) => {result: number; value?: string};

/** The names of fields are the app's, and say nothing of how they are kept. An e-mail address takes a code, and has its own way. */
const fields = new Map<string, Change>([
  ['nick_Name', ({db, userId}, name) => ({result: rename(db, userId, name)})],
  ['user_avatar', changeAvatar],
  ['gender', changeGender],
  ['biography', changeBiography],
]);

export const personalData = {
  /** Changes what people see of the caller, one field at a time. */
  updateUserInfo: action(
    {fieldName: text(20), modifyValue: text(40), userId: whole(0), gid: whole(0)},
    ({fieldName, modifyValue}, context) => {
      const change = fields.get(fieldName) ?? refuse('不能修改这一项');
      return change(context, modifyValue);
    },
    OFTEN,
  ),

  /** How often the name can still be changed for nothing. */
  getNickNameEditNum: action({}, (_, {db, userId}) => nameAllowance(db, userId)),

  /** Data that features ask for before they look for people. Fields that are left out stay as they are. */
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
      renameOrRefuse(db, userId, nickName);
      if (gender && gender !== MAN && gender !== WOMAN) refuse('请选择性别');
      const time = Date.parse(`${birthTime.replace(' ', 'T')}:00+08:00`);
      if (birthTime && !(time <= Date.now())) refuse('请选择出生时间');
      db.update('user', userId, {gender: gender || undefined, birthday: birthTime || undefined});
      return {};
    },
    OFTEN,
  ),
};

/** For a few coins, when the free changes of the year are used up. */
export const payToUpdateNickname = action(
  {newNickname: text(40)},
  ({newNickname}, {db, userId}) => ({result: rename(db, userId, newNickname, true)}),
  OFTEN,
);

/** Whether the caller still bears the name that everyone starts with. */
export const isUserDefaultName = action({}, (_, {db, userId}) => ({isUserDefaultName: isDefaultName(db, userId)}));
