/*
 * Sends the user's opinion to the service, along with pictures and a description of the app and
 * the phone. The pictures go up first, because the letter carries their ids; if that fails or is
 * cancelled, the function ends with undefined and no feedback is saved.
 */
import {Platform} from 'react-native';
import {asHuman} from '../../ground/account/index.ts';
import type {MediaList} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {phone} from '../../ground/platform/device';
import {Config} from '../../ground/shell/Config.ts';
import {getHotVersion, getVersion} from '../../ground/shell/device.ts';
import {Toast} from '../../ground/shell/Toast.ts';

/** Nothing is answered if the pictures didn't go: the user knows it then. */
export async function sendFeedback(opinion: string, contact: string, pictures: MediaList) {
  let fileIds: number[] = [];
  try {
    if (pictures.getLength()) fileIds = await pictures.upload('viewback');
  } catch (failure) {
    // Who cancelled the upload knows it already, so only a real failure gets a message.
    if (!isCancelled(failure)) Toast.show('图片没有上传成功，请重试');
    return undefined;
  }
  const [{versionName}, bundle] = await Promise.all([getVersion(), getHotVersion()]);
  const about = {
    app: `${Config.appName} ${versionName}(${bundle})`,
    system: [Platform.OS, Platform.Version].join(' ').trim(),
    phone: phone.model,
  };
  // The ids travel as one text: [3, 7] becomes "3,7", and no pictures give an empty text.
  const letter = {opinion, contact, imageIds: fileIds.join(), ...about};
  const names = pictures.getMedias().map(({name}) => name);
  const draft = {place: ['feedback', 'opinion'] as const, words: [opinion, contact, names]};
  return asHuman(place => ask('userFeedback', 'saveFeedback', {...letter, ...place}, {busy: true, draft}));
}
