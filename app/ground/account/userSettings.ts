import {ask} from '../network/ask.ts';
import {currentLogin} from '../shell/login.ts';
import {get, put} from '../shell/storage.ts';

/** 1: the hour from 23:00 on still belongs to the ending day. */
export const LATE_ZI = 'isyezishi';

const keep = (settingType: string, setting: number, userId: number) => put(settingType, userId, {setting});
const read = (settingType: string, userId: number) =>
  get<{setting: number}>(settingType, userId).then(
    ({setting}) => setting,
    () => undefined,
  );

/** What the user has set, on this phone or another one: `getSetting('isyezishi')`. The answer is -1 if they have never set it. */
export async function getSetting(settingType: string): Promise<number> {
  const userId = currentLogin.userId();
  if (!userId) return -1;
  const kept = await read(settingType, userId);
  if (kept !== undefined) return kept;
  const reply = await ask('userSetting', 'getSetting').catch(() => undefined);
  for (const each of reply?.settingData ?? []) keep(each.settingType, each.settingValue, userId);
  return reply?.settingData.find(each => each.settingType === settingType)?.settingValue ?? -1;
}

/** Tells whether the service has taken it: only then it counts on this phone, too. */
export async function saveSetting(settingType: string, settingValue: number) {
  const userId = currentLogin.userId();
  await ask('userSetting', 'saveSetting', {settingType, settingValue}, {tells: true});
  if (userId) keep(settingType, settingValue, userId);
}
