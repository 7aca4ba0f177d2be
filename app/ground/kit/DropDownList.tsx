import {t} from '../shell/I18n.ts';
import {Menu} from './Menu.tsx';
import {dropDownListItem, type MenuItemName} from './menus/dropDownListItem.ts';
import type {PictureSource} from './PictureView.tsx';

/** `text` is a key of the language tables, `value` is shown as it stands. */
type OwnItem = {img?: PictureSource; text?: string; value?: string};

type DropDownListProps = {
  /** The acts of the items, by their names; an own item's is its entry name or position. */
  data?: readonly {key: string; function(): void}[];
  ifUseitmes?: Partial<Record<MenuItemName, boolean>>;
  listDiyItems?: readonly OwnItem[] | Record<string, OwnItem>;
};

/** The menu of a page's title bar: the configured items that the page uses, then its own. */
export function DropDownList({
  data = [],
  ifUseitmes = dropDownListItem.IfShowItme,
  listDiyItems = [],
}: DropDownListProps) {
  const configured = Object.entries(dropDownListItem.Itmes).filter(([name]) => ifUseitmes[name as MenuItemName]);
  const items: [string, OwnItem][] = [...configured, ...Object.entries(listDiyItems)];
  const rows = items.map(([name, {img, text = '', value}]) => ({
    text: value ?? t(text),
    picture: img,
    onPress: data.find(({key}) => key === name)?.function,
  }));
  return <Menu rows={rows} />;
}
