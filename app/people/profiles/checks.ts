import {gotoCheck} from '../../ground/shell/powers.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {pageLeft} from '../../ground/shell/pageLeft.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {Config} from './Config.ts';

const {nickNameRegular1, nickNameRegular2} = Config.page.personalDataPage.nicknamePage;
const [wide, narrow] = [nickNameRegular1, nickNameRegular2].map(source => new RegExp(source, 'u'));

export const SAME_NAME = '这就是现在的昵称，换一个吧';
export const NAME_RULE = '用 2 到 6 个汉字，或 4 到 12 个字母、数字';

/** Why the service keeps the present name, by its number for it. */
export const NAME_FAULTS: Record<number, string> = {
  [-11]: '修改次数用完了',
  [-12]: '昵称里有不能用的词',
  [-13]: '这个昵称已经有人用了',
};

/** Two to six wide signs, of which two narrow ones make one; the service has the last word. */
export function checkNickName(name: string) {
  const weight = [...name].reduce((sum, sign) => sum + (wide.test(sign) ? 1 : narrow.test(sign) ? 0.5 : Number.NaN), 0);
  return weight >= 2 && weight <= 6;
}

/** Runs `fn` once the user has given their name, gender and birth, and asks for these first if need be. */
export async function checkUserInfo(fn?: () => void) {
  if (!(await loggedIn())) return;
  const {nickName, gender, birthday} = LoginContext.getLoginUser();
  if (nickName && gender && birthday) return fn?.();
  let isTold = false;
  const page = {needsAll: true, changeValue: () => void (isTold = true)};
  await gotoCheck('userInfoCompletion', undefined, page).catch(() => {});
  await pageLeft(page);
  if (isTold) fn?.();
}
