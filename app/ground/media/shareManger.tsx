import type {BottomOptionProps} from '../kit/BottomOptionModal.tsx';
import {BottomShareModal} from '../kit/BottomShareModal.tsx';
import {ShareScene} from '../kit/ShareScene.ts';
import {saveToAlbum} from '../platform/album';
import {copyText} from '../platform/clipboard';
import {canShare, shareLink, sharePicture} from '../platform/share';
import {I18n, readable} from '../shell/I18n.ts';
import {Log} from '../shell/Log.ts';
import {PermissionUtil} from '../shell/PermissionUtil.ts';
import {SharedPicture} from './SharedPicture.tsx';

/** What is shared: a web page with its title, or with the type `image` the picture at `imageUrl`. */
export type ShareData = {
  title?: string;
  desc?: string;
  webpageUrl?: string;
  thumbImage?: string;
  imageUrl?: string;
  /** Runs when its link was copied where the device offers no other way to send it. */
  onCopied?(): void;
};

type Done = () => void;
type Options = BottomOptionProps['options'];

/** Only pictures of the web may come from outside, by a link or a web page: a path of the phone would leave with a private file. */
export const isPublicPicture = (picture: string) => /^(https?:\/\/|data:image\/png;base64,)/i.test(picture);

/** Messengers show what a link leads to, and don't say for whom: it is said as the one who shares it would. */
const inOwnLanguage = (address: string) =>
  address.includes('/?') && I18n.getLanguage() !== 'zh_CN' ? `${address}&lang=${I18n.getLanguage()}` : address;

/** Answers whether somebody has been sent it. */
async function share(data: ShareData, type: string | null | undefined, scene: string) {
  const {title = '', desc = '', imageUrl = ''} = data;
  const webpageUrl = inOwnLanguage(data.webpageUrl ?? '');
  if (scene === ShareScene.COPY_LINK) {
    await copyText(webpageUrl);
    Log.warn('链接已复制');
    if (!canShare('link')) data.onCopied?.();
  } else if (scene === ShareScene.SAVE_TO_ALBUM) {
    // A user who refuses has been told what it is for, and where to change that.
    if (!(await PermissionUtil.checkWriteStoragePermission())) return false;
    await saveToAlbum(imageUrl);
    Log.warn('图片已保存');
  } else if (type === 'image') return sharePicture(imageUrl);
  else return shareLink({title: readable(title), text: readable(desc), url: webpageUrl});
  // Nobody has got it yet: what was done has its own word.
  return false;
}

/**
 * Shares what pages show: `showShareModal(data)` a link, `shareImage(picture)` a picture. The sheet offers what the device can
 * really do.
 */
export const shareManger = {
  showShareModal(data: ShareData, onSuccess?: Done, onError?: Done, type?: string | null, more?: Options) {
    const isPicture = type === 'image';
    const offered: string[] = [
      ...(canShare(isPicture ? 'picture' : 'link') ? [ShareScene.SYSTEM] : []),
      isPicture ? ShareScene.SAVE_TO_ALBUM : ShareScene.COPY_LINK,
    ];
    BottomShareModal.show({
      renderImage: isPicture && <SharedPicture address={String(data.imageUrl)} />,
      hideShareScenes: Object.values(ShareScene).filter(scene => !offered.includes(scene)),
      more,
      share: scene =>
        void share(data, type, scene).then(
          isShared => isShared && onSuccess?.(),
          () => onError?.(),
        ),
    });
  },

  /** A link to where others are to join, beside which the page has further ways to ask them. */
  promote(data: ShareData, more: Options) {
    shareManger.showShareModal(data, undefined, () => Log.warn('没有分享出去'), null, more);
  },

  /** Straight to one target. Without its kit the phone's own list takes its place, and where there is none, our sheet does. */
  async shaer(_shareType: string, data: ShareData, onSuccess?: Done, onError?: Done, type?: string) {
    if (!canShare(type === 'image' ? 'picture' : 'link'))
      return shareManger.showShareModal(data, onSuccess, onError, type);
    await share(data, type, ShareScene.SYSTEM).then(
      isShared => void (isShared && onSuccess?.()),
      () => onError?.(),
    );
  },

  shareImage: (path: string) =>
    shareManger.showShareModal({imageUrl: path}, undefined, () => Log.warn('图片没有分享出去'), 'image'),
};
