import {inBanner, pictureIdOf} from './drawings.ts';

/** The list kinds by which the app asks for products. */
export const ListType = {ALL: 0, NEW: 1, HOT: 2, PRODUCT_TYPE: 3, TAG: 4} as const;

const wideOf = (...which: Parameters<typeof pictureIdOf>) => `/product/${inBanner(pictureIdOf(...which))}.webp`;

const shelves = [
  {typeId: 1, typeName: '起卦用具', picture: pictureIdOf('coins', 0)},
  {typeId: 2, typeName: '书籍', picture: pictureIdOf('classic', 2)},
  {typeId: 3, typeName: '文房', picture: pictureIdOf('inkstone', 1)},
  {typeId: 4, typeName: '香与茶', picture: pictureIdOf('incense', 3)},
  {typeId: 5, typeName: '案头陈设', picture: pictureIdOf('gourd', 2)},
];
export const productTypes = shelves.map(({picture, ...shelf}) => ({...shelf, typeImg: `/product/${picture}.webp`}));
/** For a product of this type that has no picture of its own. */
export const drawingOf = (typeId: number) => shelves.find(shelf => shelf.typeId === typeId)!.picture;

export const productTags = [
  {tagId: 1, tagName: '新手适用'},
  {tagId: 2, tagName: '手工'},
  {tagId: 3, tagName: '送礼'},
  {tagId: 4, tagName: '静心'},
  {tagId: 5, tagName: '练字'},
  {tagId: 6, tagName: '随身'},
];

export const hotSearch = ['铜钱', '通书', '线香', '毛笔'].map(keyword => ({keyword}));

export type Target = {type: 'PRODUCT_TYPE_ID' | 'TAG'; value: number};

/** What the shop shows first. A press leads to the product of that name, or to a shelf. */
export const banners: readonly {title: string; note: string; img: string; leads: string | Target}[] = [
  {title: '丁未年通书', note: '大字本，每日宜忌一眼看清', img: wideOf('almanac', 0), leads: '丁未年通书'},
  {title: '初学六爻', note: '三枚铜钱，一本手账', img: wideOf('coins', 2), leads: {type: 'TAG', value: 1}},
  {
    title: '静一静，再起卦',
    note: '一支香，一盏茶',
    img: wideOf('incense', 3),
    leads: {type: 'PRODUCT_TYPE_ID', value: 4},
  },
];
