import {firstName, hasLeft, nameFault, userOf} from '../../ground/account/index.ts';
import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {forgetWithheld, isWithheld, putBack, withhold} from '../../ground/desk/index.ts';
import {notify, renameInMessages} from '../../ground/messages/index.ts';

/** What people choose for others to see of them, and what stands there before. */
const firstFace = (userId: number) => ({nickName: firstName(userId), avatar: `/avatar/${userId}.png`, biography: ''});
/** What masters write about themselves stands in place of their biography. */
const PROFILE = 'profile';
const FEATURES = ['nickName', 'avatar', 'biography', PROFILE] as const;
type Feature = (typeof FEATURES)[number];

/** The same name as that of the record which shows the picture's file. */
const nameOf = (feature: string, userId: number) => `${feature} ${userId}`;

/** Takes somebody's name, picture and biography from all who meet them, and tells them why. They can choose others. */
export function hideFace(context: Teller, userId: number, reason: string) {
  const {db} = context;
  if (hasLeft(db, userId)) return;
  const first = firstFace(userId);
  renameInMessages(db, userId, first.nickName);
  for (const [feature, value] of Object.entries(first))
    withhold(db, nameOf(feature, userId), userId, [
      {table: 'user', where: ['id', userId], instead: {[feature]: value}},
    ]);
  withhold(db, nameOf(PROFILE, userId), userId, [
    {table: 'masterProfile', where: ['userId', userId], instead: {profile: ''}},
  ]);
  notify(context, {to: userId, subject: '您的昵称、头像和简介被删除', text: reason});
}

/** They have left, and nothing can be put back. */
export function forgetFace(db: Database, userId: number) {
  for (const feature of FEATURES) chooseAnew(db, userId, feature);
}

export const isFaceHidden = (db: Database, userId: number) =>
  FEATURES.some(feature => isWithheld(db, nameOf(feature, userId)));

/** What its owner has replaced since doesn't come back. */
export function showFace(context: Teller, userId: number, note = '') {
  const {db} = context;
  if (!isFaceHidden(db, userId) || hasLeft(db, userId)) return;
  const {nickName: present} = userOf(db, userId)!;
  for (const feature of FEATURES) putBack(db, nameOf(feature, userId));
  notify(context, {to: userId, subject: '您的昵称、头像和简介恢复了', text: note || '给您带来不便，请谅解。'});
  const {nickName: former} = userOf(db, userId)!;
  if (former === present) return;
  db.update('user', userId, {nickName: present});
  // Somebody else may bear the name by now.
  if (nameFault(db, former, userId) === 'EXISTED') return;
  renameInMessages(db, userId, former);
  db.update('user', userId, {nickName: former});
}

export const chooseAnew = (db: Database, userId: number, feature: Feature) =>
  forgetWithheld(db, nameOf(feature, userId));
