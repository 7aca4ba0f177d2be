import sharp from 'sharp';

const gold = '#D9A23B';
const wood = '#9A5B34';

/** What stands on the pictures of the goods. */
const things = {
  coins: `<g fill="${gold}" fill-rule="evenodd"><path d="M74 60a30 30 0 1 0 0 60 30 30 0 0 0 0-60zM64 80h20v20H64z"/>
    <path d="M126 60a30 30 0 1 0 0 60 30 30 0 0 0 0-60zM116 80h20v20h-20z"/><path d="M100 100a30 30 0 1 0 0 60 30 30 0 0 0 0-60zM90 120h20v20H90z"/></g>`,
  box: `<rect x="46" y="76" width="108" height="72" rx="8" fill="${wood}"/><path d="M46 96h108" stroke="#6F3D20" stroke-width="4"/>
    <rect x="90" y="88" width="20" height="18" rx="3" fill="${gold}"/><path d="M58 76l10-20h64l10 20z" fill="#B87447"/>`,
  book: `<path d="M56 48h80a8 8 0 0 1 8 8v92H64a8 8 0 0 1-8-8z" fill="#3E6A8E"/><path d="M64 148a8 8 0 0 1 0-16h80v16z" fill="#F4EBDA"/>
    <rect x="74" y="62" width="22" height="56" fill="#F4EBDA"/><path d="M80 72h10M80 82h10M80 92h10" stroke="#3E6A8E" stroke-width="4"/>`,
  incense: `<path d="M62 120h76l-10 32H72z" fill="${wood}"/><path d="M84 120V62M100 120V52M116 120V62" stroke="#6F3D20" stroke-width="5"/>
    <path d="M100 48c-10-10 10-14 0-26" fill="none" stroke="#B9BFC8" stroke-width="5" stroke-linecap="round"/>`,
  compass: `<circle cx="100" cy="100" r="52" fill="${wood}"/><circle cx="100" cy="100" r="40" fill="#F4EBDA"/>
    <circle cx="100" cy="100" r="28" fill="none" stroke="${gold}" stroke-width="3"/><path d="M100 66l9 34-9 34-9-34z" fill="#C2483B"/>`,
  brush: `<path d="M134 46l14 14-54 54-14-14z" fill="${wood}"/><path d="M80 100l14 14c-8 14-26 30-44 34 4-18 16-40 30-48z" fill="#2B2F36"/>`,
  cloth: `<path d="M48 64h104v72H48z" fill="#7A3B46"/><path d="M60 76h80v48H60z" fill="none" stroke="${gold}" stroke-width="4"/>
    <path d="M84 92h32M84 100h12M104 100h12M84 108h32" stroke="${gold}" stroke-width="5"/>`,
  tea: `<path d="M54 84h72v20a32 32 0 0 1-32 32h-8a32 32 0 0 1-32-32z" fill="#5BA37C"/><path d="M126 92h8a13 13 0 0 1 0 26h-12" fill="none" stroke="#5BA37C" stroke-width="8"/>
    <path d="M78 74c-7-9 7-13 0-24M102 74c-7-9 7-13 0-24" fill="none" stroke="#A5CFB8" stroke-width="5" stroke-linecap="round"/>`,
};
export type Thing = keyof typeof things;

const grounds = ['#F6EFE3', '#EAF1F6', '#F3ECEC', '#EBF3EE'];
const names = Object.keys(things) as Thing[];

/** The picture of a product: its number names the thing and the ground. */
export const pictureIdOf = (thing: Thing, shade: number) =>
  names.indexOf(thing) * grounds.length + (shade % grounds.length);

/** The first and the last picture of a thing. */
export const picturesOf = (thing: Thing) => [pictureIdOf(thing, 0), pictureIdOf(thing, grounds.length - 1)] as const;

/** What the things are made of, or live by. */
const materials: Record<Thing, string> = {
  coins: '金',
  box: '木',
  book: '木',
  incense: '火',
  compass: '金',
  brush: '木',
  cloth: '火',
  tea: '水',
};
export const materialOf = (picture: number) => materials[names[Math.floor(picture / grounds.length) % names.length]];

const drawn = new Map<number, Promise<Buffer>>();
export function productPicture(id: number) {
  const number = id % (names.length * grounds.length);
  const thing = things[names[Math.floor(number / grounds.length)]];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" width="600"><rect width="200" height="200" fill="${grounds[number % grounds.length]}"/>${thing}</svg>`;
  const picture = drawn.get(number) ?? sharp(Buffer.from(svg)).png().toBuffer();
  drawn.set(number, picture);
  return picture;
}
