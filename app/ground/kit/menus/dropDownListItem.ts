import type {PictureSource} from '../PictureView.tsx';

type MenuItem = {
  img?: PictureSource;
  /** A key of the language tables. */
  text: string;
};

const names = [
  'message',
  'share',
  'screenShotsAndShare',
  'attention',
  'cancleAttention',
  'calendar',
  'collect',
  'toTheLord',
  'screenshots',
  'unifyFed',
  'setDescribe',
  'accusationPaipan',
  'changeYeZiShi',
] as const;

export type MenuItemName = (typeof names)[number];

/** What the menus of the title bars offer, in this order. The share feature's `menusConfig` holds it and fills it at start. */
export const dropDownListItem = {
  Itmes: Object.fromEntries(names.map(name => [name, {text: ''}])) as Record<MenuItemName, MenuItem>,
  /** The items that a page shows when it doesn't say so itself. */
  IfShowItme: {} as Partial<Record<MenuItemName, boolean>>,
};
