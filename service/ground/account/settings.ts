import {action, refuse, text, whole} from '../action.ts';
import type {Database} from '../database.ts';
import type {Feature} from '../feature.ts';

/** Whether the hour from 23:00 on still belongs to the ending day: 1 or 0. */
const LATE_ZI = 'isyezishi';
/** Some settings only note that a guide has been read; an app in other hands must not fill the disk. */
const MOST = 50;

export const settings: Feature = {
  tables: [
    `CREATE TABLE userSetting (
      userId INTEGER NOT NULL REFERENCES user,
      settingType TEXT NOT NULL,
      settingValue INTEGER NOT NULL,
      PRIMARY KEY (userId, settingType)
    ) STRICT, WITHOUT ROWID`,
  ],
  leave: ({db, userId}) => void db.run('DELETE FROM userSetting WHERE userId = ?', userId),
};

type Setting = {settingType: string; settingValue: number};

const settingsOf = (db: Database, userId: number) =>
  db.all<Setting>('SELECT settingType, settingValue FROM userSetting WHERE userId = ?', userId);

/** How somebody who casts a chart counts the last hour of the day. */
export const countsLateZi = (db: Database, userId: number | undefined) =>
  userId !== undefined &&
  settingsOf(db, userId).some(({settingType, settingValue}) => settingType === LATE_ZI && settingValue === 1);

export const userSetting = {
  getSetting: action({}, (_, {db, userId}) => ({settingData: settingsOf(db, userId)})),

  saveSetting: action({settingType: text(40), settingValue: whole()}, (setting, {db, userId}) => {
    const present = settingsOf(db, userId);
    const isKnown = present.some(({settingType}) => settingType === setting.settingType);
    if (!/^\w+$/.test(setting.settingType) || (!isKnown && present.length >= MOST)) refuse('不能保存这个设置');
    db.run('INSERT OR REPLACE INTO userSetting VALUES (?, ?, ?)', userId, setting.settingType, setting.settingValue);
    return {isSucc: 1};
  }),
};
