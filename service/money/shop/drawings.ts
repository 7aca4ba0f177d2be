import sharp from 'sharp';
import {materials, things} from './things.ts';

export type Thing = keyof typeof things;

/** What the goods lie on: the wall behind them, and the table. */
const grounds = [
  ['#F3EADB', '#E7D9C2'],
  ['#E4EAEE', '#D3DCE2'],
  ['#F1E6E1', '#E5D4CC'],
  ['#E6ECE4', '#D6DFD3'],
];
const names = Object.keys(things) as Thing[];

/** The picture of a product: its number names the thing and the ground. */
export const pictureIdOf = (thing: Thing, shade: number) =>
  names.indexOf(thing) * grounds.length + (shade % grounds.length);

/** The first and the last picture of a thing. */
export const picturesOf = (thing: Thing) => [pictureIdOf(thing, 0), pictureIdOf(thing, grounds.length - 1)] as const;

/** What the things are made of, or live by. */
const elements: Record<Thing, string> = {
  coins: '金',
  box: '木',
  book: '木',
  incense: '火',
  compass: '金',
  brush: '木',
  cloth: '火',
  tea: '水',
  pouch: '木',
  strung: '金',
  almanac: '木',
  classic: '木',
  cases: '木',
  cards: '木',
  shell: '水',
  stalks: '木',
  lots: '木',
  yao: '木',
  seal: '土',
  inkstone: '土',
  paper: '木',
  gaiwan: '土',
  censer: '火',
  sachet: '木',
  sticks: '火',
  gourd: '金',
  caddy: '水',
};
export const materialOf = (picture: number) => elements[names[Math.floor(picture / grounds.length) % names.length]];

const pictures = names.length * grounds.length;
type View = {viewBox: string; width: number; dyed?: readonly (readonly [string, string])[]};
const whole = {viewBox: '0 0 200 200', width: 600};

/** Choices that look different, with what they are made of in place of the usual. */
const finishes: Record<string, View['dyed']> = {
  做旧: [
    ['brass', 'oldbrass'],
    ['rim', 'oldrim'],
  ],
  墨绿: [['cinnabar', 'felt']],
  拉丝: [['brass', 'satin']],
};

/** How much of a scene is seen: all of it, the thing from nearer, or the thing at the right end of a banner. New ones come last. */
const views: readonly View[] = [
  whole,
  {viewBox: '48 52 96 96', width: 600},
  {viewBox: '-232 18 440 160', width: 1100},
  ...Object.values(finishes).map(dyed => ({...whole, dyed})),
];
const FINISHED = 3;
export const closeUp = (id: number) => pictures + id;
export const inBanner = (id: number) => 2 * pictures + id;
/** The picture of a choice, as far as it looks different from its product's. */
export const pictureOfChoice = (id: number, desc: string) => {
  const finish = Object.keys(finishes).indexOf(desc);
  return finish < 0 ? null : (FINISHED + finish) * pictures + id;
};

const drawn = new Map<number, Promise<Buffer>>();
export function productPicture(id: number) {
  const number = id % (views.length * pictures);
  const {viewBox, width, dyed = []} = views[Math.floor(number / pictures)];
  const thing = dyed.reduce(
    (drawing, [usual, other]) => drawing.replaceAll(`url(#${usual})`, `url(#${other})`),
    things[names[Math.floor((number % pictures) / grounds.length)]] as string,
  );
  const [wall, table] = grounds[number % grounds.length];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}" width="${width}"><defs>${materials}</defs>
    <rect x="-300" width="600" height="200" fill="${wall}"/><rect x="-300" y="128" width="600" height="72" fill="${table}"/>
    <g transform="translate(20 20)">${thing}</g></svg>`;
  const picture = drawn.get(number) ?? sharp(Buffer.from(svg)).webp({quality: 86}).toBuffer();
  drawn.set(number, picture);
  return picture;
}
