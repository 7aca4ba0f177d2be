import {contentOf} from './contentOf.ts';

export type PickedMedia = {path: string; mime: string; name: string; size?: number; width?: number; height?: number};

export type PickOptions = {
  source: 'album' | 'camera';
  most?: number;
  kind?: 'photo' | 'video' | 'any';
  crop?: {width: number; height: number};
};

type Part = {left: number; top: number; width: number; height: number};

/** The browser's own question is enough, also where a page gets no camera. */
export const asksForLeave = false;

const accepted = {photo: 'image/*', video: 'video/*', any: 'image/*,video/*'};

/**
 * Browsers open the question only soon after a press. Those of phones offer the camera themselves. One more than `most` tells that
 * the user has chosen too many.
 */
export async function pickMedia({source, most = 1, kind = 'photo', crop}: PickOptions): Promise<PickedMedia[]> {
  const files = await new Promise<File[]>(resolve => {
    const input = document.createElement('input');
    Object.assign(input, {type: 'file', accept: accepted[kind], multiple: most > 1 && !crop});
    if (source === 'camera') input.setAttribute('capture', 'environment');
    input.onchange = () => resolve(Array.from(input.files ?? []));
    input.oncancel = () => resolve([]);
    input.click();
  });
  return Promise.all(files.slice(0, most + 1).map(file => (crop ? measured(file) : describe(file, file.name))));
}

const describe = (content: Blob, name: string): PickedMedia => ({
  path: URL.createObjectURL(content),
  mime: content.type,
  name,
  size: content.size,
});

/** Choosing a part of it takes its size. */
async function measured(file: File): Promise<PickedMedia> {
  const size = await createImageBitmap(file).catch(() => undefined);
  return {...describe(file, file.name), width: size?.width, height: size?.height};
}

/** The chosen part as a picture of its own, larger than its shape where it holds more. */
export async function cutOut({path, name}: PickedMedia, part: Part, shape: {width: number; height: number}) {
  const picture = await createImageBitmap(await (await fetch(path)).blob());
  URL.revokeObjectURL(path);
  const sharpness = Math.min(4, Math.max(1, part.width / shape.width));
  const [width, height] = [shape.width * sharpness, shape.height * sharpness];
  const canvas = Object.assign(document.createElement('canvas'), {width, height});
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, part.left, part.top, part.width, part.height, 0, 0, canvas.width, canvas.height);
  return {
    ...describe(await contentOf(canvas, 0.9), name.replace(/\.\w+$/, '.jpg')),
    width: canvas.width,
    height: canvas.height,
  };
}
