import Camera from 'lucide-react-native/icons/camera';
import ImageIcon from 'lucide-react-native/icons/image';
import {BottomOptionModal} from '../kit/BottomOptionModal.tsx';
import {showSheet} from '../kit/Sheet.tsx';
import {hasLiveCamera} from '../platform/liveCamera';
import {keepInAlbum} from '../platform/album';
import {asksForLeave, cutOut, type PickedMedia, pickMedia, type PickOptions} from '../platform/picker';
import {Log} from '../shell/Log.ts';
import {PermissionUtil} from '../shell/PermissionUtil.ts';
import type {MediaItem, MediaList} from './MediaStore.ts';

type Picking = Omit<PickOptions, 'source'> & {
  /** The camera's pictures are for this form alone, and don't go into the album as well. */
  isPrivate?: boolean;
  /** So many are allowed altogether, where some have been chosen before. */
  total?: number;
};

/** Pictures or videos from one place. Nothing where the user has refused, or changed their mind. */
export async function pickFrom(source: PickOptions['source'], options: Picking = {}): Promise<MediaItem[]> {
  const {checkCameraPermission, checkWriteStoragePermission} = PermissionUtil;
  const ask = source === 'camera' ? checkCameraPermission : checkWriteStoragePermission;
  if (asksForLeave && !(await ask())) return [];
  const picked = await (source === 'camera' && hasLiveCamera() && !options.crop
    ? photograph(options)
    : pickMedia({...options, source}));
  const kept = picked.filter(({mime}) => /^(image|video)\//.test(mime));
  if (kept.length < picked.length) Log.warn('只能选择图片或视频');
  const {most = 1, total = most} = options;
  // Browsers let people choose as many as they like.
  if (kept.length > most) Log.warn(`只能添加 ${total} 个`);
  const parts = options.crop && cutOut ? await partOf(kept, options.crop) : kept.slice(0, most);
  return parts.map(item => ({...item, type: item.mime.split('/')[0] as MediaItem['type']}));
}

async function partOf([picture]: PickedMedia[], shape: {width: number; height: number}) {
  if (!picture) return [];
  if (!picture.width) {
    Log.warn('这张图片打不开，请换一张');
    return [];
  }
  const {cropped} = await import('./CropSheet.tsx');
  const part = await cropped(picture, shape);
  return part ? [part] : [];
}

async function photograph({kind = 'photo', isPrivate}: Picking) {
  const {openCamera} = await import('./Camera.tsx');
  const taken = await openCamera(kind);
  if (!taken) return [];
  // A full album must not cost the form its picture.
  if (!isPrivate) await keepInAlbum(taken.path).catch(() => {});
  return [taken];
}

/** Asks where they come from: the camera or the album. */
export const choosePictures = (options?: Picking) =>
  new Promise<MediaItem[]>(resolve => {
    let isChosen = false;
    const from = (source: PickOptions['source']) => () => {
      isChosen = true;
      pickFrom(source, options).then(resolve, () => {
        Log.warn(source === 'camera' ? '没有打开相机' : '没有打开相册');
        resolve([]);
      });
    };
    const takesVideos = options?.kind !== undefined && options.kind !== 'photo';
    const sheet = (
      <BottomOptionModal
        title={takesVideos ? '添加图片或视频' : '添加图片'}
        options={[
          {text: takesVideos ? '拍摄' : '拍照', image: Camera, onPress: from('camera')},
          {text: '从相册选择', image: ImageIcon, onPress: from('album')},
        ]}
      />
    );
    void showSheet(sheet).closed.then(() => setTimeout(() => isChosen || resolve([])));
  });

/** Adds to a form's pictures, as many as it takes. */
export async function addMedia(list: MediaList, most: number, options?: Picking) {
  const room = most - list.getLength();
  if (room <= 0) return Log.warn(`只能添加 ${most} 个`);
  list.push(...(await choosePictures({...options, most: room, total: most})));
}
