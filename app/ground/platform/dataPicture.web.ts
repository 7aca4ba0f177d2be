/**
 * Redraws a picture on a canvas at most `width` pixels wide and returns it as the text of a JPEG
 * data address.
 */
export async function pictureText(path: string, width: number) {
  const picture = await createImageBitmap(await (await fetch(path)).blob());
  // Capped at 1 so that nothing is enlarged: with a limit of 800, 1600 pixels become 800 and 400
  // stay 400.
  const scale = Math.min(1, width / picture.width);
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(picture.width * scale),
    height: Math.round(picture.height * scale),
  });
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', 0.75);
}

/** Such an address serves as it is. */
export const pictureFile = async (text: string, _name: string) => text;
