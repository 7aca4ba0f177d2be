/*
 * Turns a list of counts into the rows of a `MenuButton` and hands the sizes and styles on under
 * that component's names; opening, measuring and closing happen there. What an item's function
 * returns is dropped, because a returned true would keep the menu open: here every choice closes
 * it.
 */
import {type Ref, useState} from 'react';
import type {StyleProp, TextStyle, ViewStyle} from 'react-native';
import {MenuButton, type MenuRef} from './MenuButton.tsx';
import type {PictureSource, PictureStyle} from '../PictureView.tsx';
import type {Anchor} from './placeMenu.ts';

type Props = {
  ref?: Ref<MenuRef>;
  /** Taken when the control is first drawn. */
  data: readonly {value: string | number; function(): void}[];
  buttonImg: PictureSource;
  pullDownViewStyle?: StyleProp<ViewStyle>;
  pullDownImg?: StyleProp<PictureStyle>;
  listWidth?: number;
  itemWH?: number;
  triangleWH?: number;
  dropDownListStyle?: StyleProp<ViewStyle>;
  dialogBox?: StyleProp<ViewStyle>;
  itemBorderStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  onVisibleChange?(visible: boolean): void;
  'aria-label'?: string;
};

/**
 * Goes to `placeMenu` by way of `size`. For a button of 30 by 30 at 300, 100 it gives above 80,
 * below 90 and right 320.
 */
const edges = ({pageX, pageY, buttonWidth, buttonHeight}: Anchor) => ({
  above: pageY - buttonHeight + 10,
  below: pageY - 10,
  right: pageX + buttonWidth - 10,
});

/** Chooses a count: each item reads as so many pieces. */
export function CountMenu({data: given, listWidth, itemWH, triangleWH, ...props}: Props) {
  // Data given on a later draw is ignored, its functions included, until the control is mounted
  // anew.
  const [data] = useState(given);
  return (
    <MenuButton
      ref={props.ref}
      label={props['aria-label'] ?? '选择数量'}
      buttonImg={props.buttonImg}
      buttonStyle={props.pullDownViewStyle}
      imageStyle={props.pullDownImg}
      size={{listWidth, itemWH, triangleWH, edges}}
      listStyle={props.dropDownListStyle}
      pointerStyle={props.dialogBox}
      borderStyle={props.itemBorderStyle}
      textViewStyle={{flex: 1, alignItems: 'center'}}
      textStyle={props.textStyle}
      onToggle={props.onVisibleChange}
      rows={data.map((item, index) => ({key: String(index), text: `${item.value}个`, run: () => void item.function()}))}
    />
  );
}
