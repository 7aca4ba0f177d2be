/*
 * Stores single changes to the user's own data, one function for each kind. Except for the work
 * year, a stored change is followed by refreshUser, so that the logged-in user catches up.
 * changeAvatar reports its own outcome in a toast, while in the others a failed request rejects to
 * the caller.
 */
import {ask, wordsOf} from '../../ground/network/ask.ts';
import {choosePictures, uploadFiles} from '../../ground/media/index.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {loginManager} from '../../ground/account/index.ts';
import {Config} from './Config.ts';

/** The change has been stored, whatever comes of asking for it again. */
export const refreshUser = () => loginManager.manualUpdateUser().catch(() => {});

/** Pictures of people are shown small and round. */
const crop = {width: 300, height: 300};

/** Lets the user choose another picture of themselves. */
export async function changeAvatar() {
  const [picture] = await choosePictures({most: 1, crop});
  // Nothing chosen gives an empty list, and the function ends without a word.
  if (!picture) return;
  try {
    // The upload comes first, as the change stores the file's id and not the picture.
    const fileIds = await uploadFiles([picture], {business: 'avatar'});
    const change = {fieldName: 'user_avatar', gid: Config.network.gid, modifyValue: fileIds.join()};
    await ask('personalData', 'updateUserInfo', change, {busy: true});
    await refreshUser();
    Toast.show('头像修改成功');
  } catch (failure) {
    // Who cancelled the upload needs no message; other failures show their own words, or the
    // general ones if they have none.
    if (!isCancelled(failure)) Toast.show(wordsOf(failure) ?? '修改头像失败，请稍后重试');
  }
}

export async function changeGender(gender: number) {
  // modifyValue carries text here, so a gender of 1 is sent as '1'.
  await ask('personalData', 'updateUserInfo', {fieldName: 'gender', modifyValue: String(gender)}, {busy: true});
  await refreshUser();
}

export async function changeBiography(biography: string) {
  await ask('personalData', 'updateUserInfo', {fieldName: 'biography', modifyValue: biography}, {busy: true});
  await refreshUser();
}

export async function changeBirth(birthTime: string) {
  await ask('personalData', 'saveUserInfo', {birthTime}, {busy: true});
  await refreshUser();
}

export async function changeWorkYear(workYear: number) {
  await ask('UserProfileAction', 'updateWorkYear', {workYear}, {busy: true});
  Toast.show('已保存');
}
