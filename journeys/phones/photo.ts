import sharp from 'sharp';

/** What lies in the album of each phone. */
export const PHOTO = {
  uri: 'file:///photo.jpg',
  content: new Uint8Array(
    await sharp({create: {width: 90, height: 60, channels: 3, background: 'navy'}})
      .jpeg()
      .toBuffer(),
  ),
};
