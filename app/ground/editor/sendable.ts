import {pictureFile} from '../platform/dataPicture';
import {htmlToCode} from './htmlToCode.ts';

const PICTURE = /<img\b[^>]*\bsrc="(data:image\/[^"]+)"[^>]*>/g;

/** What an editor has made, for the service: forum markup, and the pictures that stand in it by their numbers. */
export async function sendable(html: string) {
  const pictures: string[] = [];
  const numbered = html.replace(PICTURE, (_, picture: string) => {
    pictures.push(picture);
    return `<img type="attachment_${pictures.length}">`;
  });
  const name = (place: number) => `picture-${Date.now()}-${place}.jpg`;
  const files = pictures.map(async (picture, place) => ({
    path: await pictureFile(picture, name(place)),
    mime: 'image/jpeg',
    name: name(place),
    type: 'image' as const,
  }));
  return {code: htmlToCode(numbered).trim(), pictures: await Promise.all(files)};
}
