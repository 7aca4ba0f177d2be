/*
 * Keeps a table of the powers of user groups and answers from it what the logged user may do.
 * `initGroupPowers` has to fill it first, since lookups in an empty table find no powers.
 * Questions about the user fetch their groups and then merge what these hold into one record.
 */
import {Log} from './Log.ts';
import {currentLogin} from './login.ts';
import {getActionPowerConfig, getGotoPowerConfig, type PowerEntry} from './powers.ts';

type Powers = Record<string, PowerEntry | undefined>;
type Groups = Record<string, Powers>;

/** The group that every guest is in. */
const GUESTS = 111;
const groupPowers: Groups = {};

/** What the groups of this edition may do besides. */
export function getPrivateGroupPowerConfig(): Groups {
  const {listPage, loginPage} = getGotoPowerConfig();
  return {999: {listPage}, 123: {loginPage}};
}

/** Features have told their powers by then. */
export function initGroupPowers(groups: Groups) {
  const {listPage, loginPage} = getGotoPowerConfig();
  const {savePaiPan} = getActionPowerConfig();
  // `groups` comes last and replaces whole entries: powers given for 111 would take the place of
  // the guests' three, not join them.
  Object.assign(groupPowers, {[GUESTS]: {loginPage, listPage, savePaiPan}}, groups);
}

export const getGroupPowerConfig = () => groupPowers;

export function getGroupPowers(groups: readonly (number | string)[]) {
  const held: Record<string, PowerEntry> = {};
  for (const group of groups) {
    Log.debug(`getGroupPowers：获取${group}用户组权限`);
    for (const [name, entry] of Object.entries(groupPowers[group] ?? {})) {
      // A power without an entry is left out altogether, because `checkUserGroupPower` only asks
      // whether the name is there.
      if (!entry) continue;
      // Where two groups hold the same power, the entry of the later group wins.
      held[name] = entry;
      Log.debug(`getGroupPowers：${group}用户组拥有${name}权限`);
    }
  }
  return held;
}

/** The powers that the logged user holds through their groups. */
export async function getUserGroupPower() {
  const groups = await currentLogin.groups().catch(error => {
    Log.debug('getUserGroupPower:获取身份信息失败跳转登陆页。');
    currentLogin.toLoginPage();
    throw error;
  });
  if (groups.length) return getGroupPowers(groups);
  const none = 'getUserGroupPower：用户组id不存在。';
  Log.debug(none);
  // This throws a plain string, so a caller that catches it finds no `message`.
  throw none;
}

export async function checkUserGroupPower(name: string) {
  const holds = await getUserGroupPower().then(
    powers => Object.hasOwn(powers, name),
    () => false,
  );
  Log.debug(`checkUserGroupPower：用户组${name}${holds ? '权限满足。' : '权限不满足。'}`);
  return holds;
}
