/*
 * Asks a master who still has the default name to choose another, once for each user on this
 * device. showUpdateUsernameModal goes through the conditions and opens the input; rename checks
 * and sends what was typed, and opens the input again with the reason if it won't do.
 */
import {ask} from '../../ground/network/ask.ts';
import {BottomInputModal} from '../../ground/kit/BottomInputModal.tsx';
import {isFpApp} from '../../ground/shell/device.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {LoginContext, loginManager, userZyDataStore} from '../../ground/account/index.ts';
import {checkNickName, NAME_FAULTS, NAME_RULE, SAME_NAME} from './checks.ts';

const ASKED = 'updateNameModal';

/** A master is remembered by their name: who still bears the one that everyone starts with is asked for another, once. */
export async function showUpdateUsernameModal() {
  // Kept for the comparison after the awaits, by which time somebody else may have logged in.
  const userId = currentLogin.userId();
  if (!userId) return;
  // Right after a login their standing is still on its way.
  if (!userZyDataStore.userZyData) await userZyDataStore.getUserData();
  const isKnownByName = isFpApp() ? userZyDataStore.isPassExam() : userZyDataStore.getMasterLevel();
  if (!isKnownByName) return;
  // Whether anything is stored is what counts: a get that rejects means not asked yet, and the
  // stored value itself is not read.
  const isAsked = await get(ASKED, userId).then(
    () => true,
    () => false,
  );
  if (isAsked) return;
  // A failed request ends here with nothing stored, so the question can still come another time.
  const reply = await ask('user', 'isUserDefaultName').catch(() => undefined);
  if (!reply?.isUserDefaultName || currentLogin.userId() !== userId) return;
  // Noted before the input opens, so closing it without an answer counts as asked.
  put(ASKED, userId, {isShow: false});
  askForName();
}

function askForName(defaultText = '') {
  BottomInputModal.show({
    title: '起一个好记的名字',
    secondTitle: '大家靠昵称记住大师。' + NAME_RULE,
    placeholder: '新昵称',
    defaultText,
    inputMaxLength: 12,
    forceText: true,
    confirmText: '保存',
    onConfirm: name => void rename(name.trim()),
  });
}

async function rename(name: string) {
  // Reopens the input with the refused name in it, to be mended and not typed anew.
  const again = (why: string) => {
    Toast.show(why);
    askForName(name);
  };
  if (!checkNickName(name)) return again('昵称格式不对');
  if (name === LoginContext.getLoginUser().nickName) return again(SAME_NAME);
  try {
    const {result} = await ask(
      'personalData',
      'updateUserInfo',
      {fieldName: 'nick_Name', modifyValue: name},
      {busy: true},
    );
    // Only 1 means changed. A result of -13, for example, shows that the name is taken; a number
    // without an entry gets the general words.
    if (result !== 1) return again(NAME_FAULTS[result] ?? '昵称格式不对');
    Toast.show('昵称已改好');
    await loginManager.manualUpdateUser();
  } catch {
    // They have read why.
  }
}
