import type {Database} from '../database.ts';
import {type LoginData, openSession} from '../sessions.ts';
import type {Caller} from './codes.ts';
import {knowDevice} from './devices.ts';
import {checkNotStopped} from './stopping.ts';
import {ThirdPlatform} from './third.ts';
import {userOf} from './users.ts';

/** The record of its user that a device keeps. Without `loginData` the device goes on with the identity that it has. */
export function loginInfo<D extends LoginData | undefined>(db: Database, userId: number, loginData: D) {
  const user = userOf(db, userId);
  if (!user) throw new Error(`User ${userId} is missing`);
  const {id, gender, emailTime, userName, phoneNum, email, groupIds, passwordHash: _, createdAt: __, ...open} = user;
  const bound = db
    .all<{platform: number}>('SELECT platform FROM thirdAccount WHERE userId = ?', userId)
    .map(({platform}) => platform);
  const isBound = (platform: number) => (bound.includes(platform) ? 1 : 0);
  return {
    userInfo: {
      ...open,
      userId: id,
      userName: userName ?? '',
      phoneNum: phoneNum ?? '',
      email: email ?? '',
      // A missing value says "never given", which 0 doesn't.
      gender: gender ?? undefined,
      emailTime: emailTime ?? undefined,
      bindQQ: isBound(ThirdPlatform.QQ),
      bindWX: isBound(ThirdPlatform.WECHAT),
      bindApple: isBound(ThirdPlatform.APPLE),
    },
    userIdentity: {loginData: (loginData && {...loginData, version: '1.1'}) as D, groupIds},
  };
}

/** Logs the user in on this device. */
export function enter({db, device}: Caller, userId: number) {
  checkNotStopped(db, userId);
  knowDevice(db, userId, device);
  return {user: loginInfo(db, userId, openSession(db, userId, device))};
}
