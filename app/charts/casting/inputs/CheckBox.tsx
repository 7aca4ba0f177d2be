/*
 * Draws a group of check boxes and reports the ticked entries to its owner. A Ticks object holds
 * the rules of ticking; a tap goes to its toggle, then the owner hears the new list, then the
 * group is redrawn. Each entry is drawn by Content, which places the text and the mark by the
 * settings and reads `checked` from the entry itself.
 */
import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import {type ReactNode, useEffect, useEffectEvent, useState} from 'react';
import {type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {Config} from '../Config.ts';
import {getStyle, Picture} from '../../../ground/skins/index.ts';
import {colours} from '../../../ground/skins/look.ts';
import {type CheckEntry, inRows, Ticks} from './Ticks.ts';

type Props = {
  datas: CheckEntry[];
  /** Hears of the ticked entries, once at the start and after every tap. */
  onCheckChange(list: CheckEntry[], focus?: boolean): void;
  columnNum?: number;
  isFlexWrap?: boolean;
  /** "left", "right", or anything else for both sides. */
  textLocation?: string;
  /** "squre" for squares, anything else for circles. */
  shape?: string;
  /**
   * Not read in drawing; it reaches Ticks.toggle with the rest of the props at each tap.
   */
  maxSelectNum?: number;
  maxPlaceholder?: string;
  customValue?: string;
  /** Shown in place of the custom entry's text. */
  customCheckboxView?: ReactNode;
  refValue?: boolean;
  isHidCheckImg?: boolean;
  touchable?: StyleProp<ViewStyle>;
  lineStyle?: StyleProp<ViewStyle>;
  checkBoxStyle?: StyleProp<ImageStyle>;
  checkedStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
  selectTextStyle?: StyleProp<TextStyle>;
};

/** A group of check boxes in rows. */
export function CheckBox({datas, onCheckChange, isFlexWrap = false, ...props}: Props) {
  const {columnNum = Config.checkBox.columnNum} = props;
  const [skin] = useState(() => getStyle('checkBoxPageStyle'));
  // Made from the first `datas` only, while the rows are drawn from the current ones. An owner
  // should therefore keep one array across renders, as DatePanel does with its state.
  const [ticks] = useState(() => new Ticks(datas));
  // The ticks are no React state, so a tap has to force the redraw by counting up.
  const [, redraw] = useState(0);
  // An effect event sees the latest callback without being a dependency, so the effect below can
  // run at the start alone. It passes no `focus`, by which an owner can tell this call from a tap.
  const begin = useEffectEvent(() => onCheckChange(ticks.returnArray));
  useEffect(() => void begin(), []);
  const press = (entry: CheckEntry) => {
    const focus = ticks.toggle(entry, props);
    // Without a result from toggle the tap ends here: the owner hears nothing and nothing is
    // redrawn.
    if (focus === undefined) return;
    onCheckChange(ticks.returnArray, focus);
    redraw(count => count + 1);
  };
  // With isFlexWrap all entries share one wrapping row and columnNum has no effect.
  return (
    <View>
      {(isFlexWrap ? [datas] : inRows(datas, columnNum)).map((row, index) => (
        <View key={index} style={isFlexWrap ? skin.itemWrapCheckBox : skin.itemCheckBox}>
          {row.map(entry => (
            <Press
              key={entry.selectId}
              role="checkbox"
              aria-checked={entry.checked}
              aria-label={entry.name}
              style={[skin.touchableStyle, props.touchable]}
              onPress={() => press(entry)}
            >
              <View style={[styles.line, !isFlexWrap && skin.linesStyle, props.lineStyle]}>
                <Content {...props} entry={entry} />
              </View>
            </Press>
          ))}
        </View>
      ))}
    </View>
  );
}

function Content({entry, ...props}: Omit<Props, 'datas' | 'onCheckChange'> & {entry: CheckEntry}) {
  const {textLocation = Config.checkBox.textLocation, shape = Config.checkBox.shape, textStyle} = props;
  const [skin] = useState(() => getStyle('checkBoxPageStyle'));
  const {checked, name} = entry;
  // The custom view needs a defaultLabel of exactly false; an entry that leaves it out shows its
  // name, and so does one for which no view was given.
  const text = (style: StyleProp<TextStyle>) =>
    (entry.defaultLabel === false && props.customCheckboxView) || <AdaptorText style={style}>{name}</AdaptorText>;
  // The later spread wins, so a checkBoxStyle of width 20 beats the skin's width, and 24 is left
  // for when neither has one. The width sizes the squares; the picture takes the styles
  // themselves.
  const {width = 24, tintColor} = {...skin.imgCheckBox, ...Object(props.checkBoxStyle)};
  // The tint counts for ticked entries only; the others stay faint.
  const colour = checked ? String(tintColor ?? colours.accent) : colours.faint;
  return (
    <>
      {textLocation !== 'right' && text([skin.leftTextCheckBox, textStyle])}
      {!props.isHidCheckImg &&
        (shape === 'squre' ? (
          <Sign icon={checked ? SquareCheck : Square} size={Number(width)} color={colour} />
        ) : (
          <Picture
            name={checked ? 'public/img/selected.png' : 'public/img/select.png'}
            color={colour}
            style={[skin.imgCheckBox, props.checkBoxStyle, checked && props.checkedStyle]}
          />
        ))}
      {textLocation !== 'left' && text([skin.rightTextCheckBox, (checked && props.selectTextStyle) || textStyle])}
    </>
  );
}

const styles = {line: {flexDirection: 'row', alignItems: 'center'}} as const;
