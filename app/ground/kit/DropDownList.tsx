import {type Ref, useImperativeHandle, useRef, useState} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle} from 'react-native';
import {t} from '../shell/I18n.ts';
import {getStyle} from '../skins/index.ts';
import {dropDownListItem, type MenuItemName} from './menus/dropDownListItem.ts';
import {MenuButton, type MenuRef} from './menus/MenuButton.tsx';
import {type PictureSource, type PictureStyle, PictureView} from './PictureView.tsx';

type MenuAction = {
  /** Name of the item: a configured one, or an own one's entry name or position. */
  key: string;
  function(displayDownList: () => void): void;
  notHideModal?: boolean;
};

/** `text` is a key of the language tables, `value` is shown as it stands. */
type OwnItem = {img?: PictureSource; text?: string; value?: string};

export type DropDownListProps = {
  ref?: Ref<MenuRef>;
  /** What the items do; taken when the control is first drawn. */
  data?: readonly MenuAction[];
  ifUseitmes?: Partial<Record<MenuItemName, boolean>>;
  listDiyItems?: readonly OwnItem[] | Record<string, OwnItem>;
  /** Shows the items' pictures. */
  leftImg?: boolean;
  buttonImg?: PictureSource;
  pullDownImg?: StyleProp<PictureStyle>;
  pullDownViewStle?: StyleProp<ViewStyle>;
  itemWH?: number;
  triangleWH?: number;
  listWidth?: number;
  dropDownListStyle?: StyleProp<ViewStyle>;
  dialogBox?: StyleProp<ViewStyle>;
  itemborderStyle?: StyleProp<ViewStyle>;
  leftImgStyle?: StyleProp<PictureStyle>;
  leftViewStyle?: StyleProp<ViewStyle>;
  textViewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Called whenever the menu is about to open or close. */
  func?(): void;
};

/** The menu of a page's title bar: the configured items that the page uses, then its own. */
export function DropDownList({data = [], leftImg = false, itemWH, triangleWH, listWidth, ...props}: DropDownListProps) {
  const menu = useRef<MenuRef>(null);
  const [skin] = useState(() => getStyle('dropDownListStyle'));
  const [actions] = useState(() => new Map(data.map(action => [action.key, action])));
  const displayDownList = () => menu.current?.displayDownList();
  useImperativeHandle(props.ref, () => ({
    setModalVisible: visible => menu.current?.setModalVisible(visible),
    displayDownList,
  }));
  const items: [string, OwnItem][] = [...shownItems(props.ifUseitmes), ...Object.entries(props.listDiyItems ?? {})];
  return (
    <MenuButton
      ref={menu}
      label="更多"
      buttonImg={props.buttonImg ?? skin.defaultImage}
      imageStyle={props.pullDownImg}
      buttonStyle={props.pullDownViewStle}
      size={{itemWH, triangleWH, listWidth}}
      listStyle={props.dropDownListStyle ?? skin.list}
      pointerColor={skin.triangle.backgroundColor}
      pointerStyle={props.dialogBox}
      borderStyle={props.itemborderStyle}
      textViewStyle={[styles.textView, props.textViewStyle]}
      textStyle={props.textStyle}
      onToggle={() => props.func?.()}
      rows={items.map(([key, {img, text = '', value}]) => ({
        key,
        text: value ?? t(text),
        picture: leftImg && (
          <View style={[styles.leftView, props.leftViewStyle]}>
            <PictureView source={img} style={[styles.leftImg, props.leftImgStyle]} />
          </View>
        ),
        run() {
          const action = actions.get(key);
          action?.function(displayDownList);
          return action?.notHideModal;
        },
      }))}
    />
  );
}

function shownItems(shown: Partial<Record<string, boolean>> = dropDownListItem.IfShowItme) {
  return Object.entries(dropDownListItem.Itmes).filter(([key]) => shown[key]);
}

const styles = StyleSheet.create({
  leftView: {width: 34, height: 34, alignItems: 'flex-end', justifyContent: 'center', marginRight: 6},
  leftImg: {width: 22, height: 20},
  textView: {height: 34, justifyContent: 'center', paddingRight: 6, flexShrink: 1},
});
