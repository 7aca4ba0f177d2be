import sharp from 'sharp';
import {drawings} from './drawings.ts';

/** The gifts that people give each other, with their prices in coins. */
export const gifts = [
  {id: 1, name: '清茶', price: 1},
  {id: 2, name: '莲花', price: 3},
  {id: 3, name: '折扇', price: 6},
  {id: 4, name: '古钱', price: 16},
  {id: 5, name: '玉佩', price: 36},
  {id: 6, name: '锦旗', price: 66},
] as const;

export const giftOf = (id: number) => gifts.find(gift => gift.id === id);
export const iconOf = (id: number) => `/gift/${id}.png`;

/** A gift as the lists show it. */
export const listedGift = ({id, name, price}: (typeof gifts)[number]) => ({
  id,
  price,
  discountRate: 1,
  prop: {id, name, icon: iconOf(id)},
});

const drawn = new Map<number, Promise<Buffer>>();

export function giftPicture(id: number) {
  const drawing = drawings[(id - 1) % drawings.length];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128" width="192">${drawing}</svg>`;
  const picture = drawn.get(id % drawings.length) ?? sharp(Buffer.from(svg)).png().toBuffer();
  drawn.set(id % drawings.length, picture);
  return picture;
}
