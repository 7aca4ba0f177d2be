export type PickedMedia = {path: string; mime: string; name: string; size?: number; width?: number; height?: number};

export type PickOptions = {
  source: 'album' | 'camera';
  most?: number;
  kind?: 'photo' | 'video' | 'any';
  crop?: {width: number; height: number};
};

/** The browser's own question is enough, also where a page gets no camera. */
export const asksForLeave = false;

const accepted = {photo: 'image/*', video: 'video/*', any: 'image/*,video/*'};

/** Browsers open the question only soon after a press. Those of phones offer the camera themselves. */
export async function pickMedia({source, most = 1, kind = 'photo', crop}: PickOptions): Promise<PickedMedia[]> {
  const files = await new Promise<File[]>(resolve => {
    const input = document.createElement('input');
    Object.assign(input, {type: 'file', accept: accepted[kind], multiple: most > 1 && !crop});
    if (source === 'camera') input.setAttribute('capture', 'environment');
    input.onchange = () => resolve(Array.from(input.files ?? []));
    input.oncancel = () => resolve([]);
    input.click();
  });
  return Promise.all(files.slice(0, most).map(file => (crop ? middleOf(file, crop) : describe(file, file.name))));
}

const describe = (content: Blob, name: string): PickedMedia => ({
  path: URL.createObjectURL(content),
  mime: content.type,
  name,
  size: content.size,
});

/** The largest part of this shape from the middle of a picture. */
async function middleOf(file: File, {width, height}: {width: number; height: number}) {
  const picture = await createImageBitmap(file);
  const scale = Math.max(width / picture.width, height / picture.height);
  const [partWidth, partHeight] = [width / scale, height / scale];
  const [left, top] = [(picture.width - partWidth) / 2, (picture.height - partHeight) / 2];
  const sharpness = Math.min(4, Math.max(1, 1 / scale));
  const canvas = Object.assign(document.createElement('canvas'), {
    width: width * sharpness,
    height: height * sharpness,
  });
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, left, top, partWidth, partHeight, 0, 0, canvas.width, canvas.height);
  const content = await new Promise<Blob>(resolve => canvas.toBlob(blob => resolve(blob!), 'image/jpeg', 0.9));
  return {...describe(content, file.name.replace(/\.\w+$/, '.jpg')), width: canvas.width, height: canvas.height};
}
