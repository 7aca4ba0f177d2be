import * as ImagePicker from 'expo-image-picker';

/** A picture or a video that the user has named. In a browser its address serves until the page is left. */
export type PickedMedia = {path: string; mime: string; name: string; size?: number; width?: number; height?: number};

export type PickOptions = {
  source: 'album' | 'camera';
  /** How many at most. */
  most?: number;
  kind?: 'photo' | 'video' | 'any';
  /** The user chooses the part that stays, in this shape. */
  crop?: {width: number; height: number};
};

/** A part of a picture, in its own pixels. */
type Part = {left: number; top: number; width: number; height: number};

const kinds = {photo: ['images'], video: ['videos'], any: ['images', 'videos']} as const;

/** The camera opens only for an app that has been given leave. */
export const asksForLeave = true;

/** The system has its own page for that. */
export const cutOut = undefined as
  | ((picture: PickedMedia, part: Part, shape: {width: number; height: number}) => Promise<PickedMedia>)
  | undefined;

/** Nothing where the user has changed their mind. */
export async function pickMedia({source, most = 1, kind = 'photo', crop}: PickOptions): Promise<PickedMedia[]> {
  const options: ImagePicker.ImagePickerOptions = {
    mediaTypes: [...kinds[kind]],
    allowsMultipleSelection: most > 1 && !crop,
    selectionLimit: most,
    // Lessons are picked in their order.
    orderedSelection: true,
    allowsEditing: Boolean(crop),
    aspect: crop && [crop.width, crop.height],
    quality: 0.8,
    // iPhones keep their photos in a form that few others can read.
    preferredAssetRepresentationMode: ImagePicker.UIImagePickerPreferredAssetRepresentationMode.Compatible,
  };
  const {assets} = await (source === 'camera'
    ? ImagePicker.launchCameraAsync(options)
    : ImagePicker.launchImageLibraryAsync(options));
  return (assets ?? []).map(({uri, mimeType, fileName, fileSize, width, height, type}) => ({
    path: uri,
    mime: mimeType ?? (type === 'video' ? 'video/mp4' : 'image/jpeg'),
    name: fileName ?? uri.split('/').at(-1)!,
    size: fileSize,
    width,
    height,
  }));
}
