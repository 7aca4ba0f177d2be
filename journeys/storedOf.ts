import type {Database} from '../service/ground/database.ts';
import {openSession} from '../service/ground/sessions.ts';
import {loginInfo} from '../service/ground/account/loginInfo.ts';

/** The storage of a member's phone. They have agreed to the terms, are logged in and know their way around. */
export function storedOf(db: Database, userId: number, device: string) {
  // Members without an address are asked for one before anything else, and without a number before they publish anything.
  db.run("UPDATE user SET email = 'user' || id || '@example.com' WHERE id = ? AND email IS NULL", userId);
  db.run("UPDATE user SET phoneNum = printf('138%08d', id) WHERE id = ? AND phoneNum IS NULL", userId);
  const mark = (name: string, data: unknown): [name: string, value: string] => [
    `important/${name}`,
    JSON.stringify({data, at: Date.now()}),
  ];
  return {
    login: JSON.stringify(loginInfo(db, userId, openSession(db, userId, device))),
    marks: [
      ...['feedback', 'qiuYun', 'gaiYun', 'newMaster'].map(tip => mark(`MaskTip${tip}/${userId}`, true)),
      mark('userpolicy/1', {userpolicyType: true}),
    ],
  };
}
