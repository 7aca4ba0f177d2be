import {Log} from './Log.ts';
import {loggedIn} from './loggedIn.ts';
import {currentLogin} from './login.ts';
import {getNavigation, type Page} from './navigation.ts';
import type {PageName, Pages} from './pages.ts';
import {router} from './router.ts';
import {pagesToCome} from './stack.ts';

/** One condition of opening a page or starting an action. */
export type Check = {
  checkPower(param: unknown): boolean | Promise<boolean>;
  onSuccess?(data: unknown): void;
  /** Runs when the caller brought no failure callback. True when the user has done what was missing. */
  onFail(data: unknown): void | Promise<boolean>;
};
export type PowerEntry = {checks: Record<string, Check>; onSuccess?(data: unknown): void};
type Table = Record<string, PowerEntry>;
/** Names also come from links, and a table has no "constructor". */
const table = (entries: Table): Table => Object.assign(Object.create(null), entries);

const loginCheck: Check = {
  checkPower: () => currentLogin.isLogged(),
  onFail: () => loggedIn(undefined, true),
};

const saveCheck: Check = {
  checkPower: id => Number(id) > 0,
  onFail: () => Log.warn('请先保存排盘'),
};

const casterCheck: Check = {
  checkPower: id => currentLogin.userId() !== undefined && String(currentLogin.userId()) === String(id),
  onFail: () => Log.warn('只有排盘人才能修改！'),
};

export const powers = {login: loginCheck, isSaved: saveCheck, isLoginUser: casterCheck};

export const needsLogin: PowerEntry = {checks: {loginCheck}};
/** Like `needsLogin`, with a reason that a guest reads on the login page: `needsLoginFor('登录后开始求测')`. */
export const needsLoginFor = (reason: string): PowerEntry => ({
  checks: {loginCheck: {...loginCheck, onFail: () => loggedIn(reason, true)}},
});

const gotoTable = table({});
const actionTable = table({});

export const getGotoPowerConfig = () => gotoTable;

/** A feature names here what its pages and actions ask of the user. */
export function initPowerConfig(tables: {gotoConfig?: Table; actionConfig?: Table}) {
  Object.assign(gotoTable, tables.gotoConfig);
  Object.assign(actionTable, tables.actionConfig);
}

let shop: {owns(name: string): boolean; open?(name: string, pageData: unknown): void} | undefined;

/** The shop opens its own pages. */
export function setShopPageCheck(owns: (name: string) => boolean, open?: (name: string, pageData: unknown) => void) {
  shop = {owns, open};
}

/** Whether it opens a page of this name. */
export const isShopPage = (name: string) => shop?.owns(name) ?? false;

type Rest = [page?: Page, onSuccess?: () => void, onFail?: (check: Check) => void];
type Opening<Data> = undefined extends Data
  ? [param?: unknown, pageData?: Data, ...Rest]
  : [param: unknown, pageData: Data, ...Rest];

/**
 * Opens a page once every check that its entry lists has passed: `gotoCheck('notesPage', undefined, {chartId})`. It fails with the
 * check that didn't pass. `router.push` only asks for the page's `access`.
 */
export const gotoCheck = <Name extends PageName>(name: Name, ...opening: Opening<Pages[Name]>) =>
  goto(name, opening as Opening<unknown>);

/**
 * Does the same as `gotoCheck` for a name that comes from outside, such as from a link or a reply of the service. There may be no
 * such page, and the page's `access` is checked, too.
 */
export function gotoNamed(name: string, pageData?: unknown, param?: unknown): Promise<void> {
  const pages = pagesToCome();
  if (pages) return pages.then(() => gotoNamed(name, pageData, param));
  const route = shop?.owns(name) ? name : router.checkAuthentication(name);
  if (!route) return Promise.resolve();
  const entry = gotoTable[name];
  // Behind the page's own checks, which may have a better reason for a login.
  return goto(name, [param, pageData], route === name ? entry : {checks: {...entry?.checks, access: loginCheck}});
}

/** Opens such a page where nothing follows it. A user who may not open the page has already been told why. */
export const leadTo = (name: string, pageData?: unknown) => void gotoNamed(name, pageData);

function goto(name: string, opening: Opening<unknown>, entry: PowerEntry | undefined = gotoTable[name]): Promise<void> {
  const pages = pagesToCome();
  if (pages) return pages.then(() => goto(name, opening));
  const [param, pageData, page, onSuccess, onFail] = opening;
  if (shop?.owns(name)) return Promise.resolve(shop.open?.(name, pageData));
  return whenPassed(entry, param, pageData, onFail, () => {
    getNavigation().gotoPage(name, pageData, page);
    onSuccess?.();
  });
}

/** Runs an action once every check that its entry lists has passed. Fails with the check that did not. */
export function actionCheck<T>(
  name: string,
  param?: unknown,
  data?: T,
  _page?: Page,
  onSuccess?: (data: T) => void,
  onFail?: (check: Check) => void,
) {
  const entry = actionTable[name];
  return whenPassed(entry, param, data, onFail, () => {
    if (onSuccess) onSuccess(data as T);
    else if (entry?.onSuccess) entry.onSuccess(data);
    else Log.debug('action:Success无回调与权限对象');
  });
}

function whenPassed(
  entry: PowerEntry | undefined,
  param: unknown,
  data: unknown,
  onFail: ((check: Check) => void) | undefined,
  go: () => void,
) {
  const done = runChecks(entry, param, data, onFail).then(go);
  // Most callers only start it: a failed check has told the user already and is no fault of the program.
  done.catch(error => {
    if (error instanceof Error) throw error;
  });
  return done;
}

async function runChecks(
  entry: PowerEntry | undefined,
  param: unknown,
  data: unknown,
  onFail?: (check: Check) => void,
) {
  if (!entry) return Log.debug('check:当前操作未加入权限管理');
  Log.debug('checkPowers:开始效验所有效验项。');
  for (const [name, check] of Object.entries(entry.checks)) {
    Log.debug(`checkPowers:效验${name}权限项`);
    const passed = await check.checkPower(param);
    Log.debug(`checkPowers:${name}${passed ? '权限通过。' : '权限未通过。'}`);
    if (passed) continue;
    Log.debug('checkPowers:权限项效验结束');
    Log.debug('check:执行失败处理');
    if (onFail) onFail(check);
    else if (await check.onFail(data)) continue;
    throw check;
  }
  Log.debug('check:执行成功处理');
}
