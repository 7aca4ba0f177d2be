/*
 * Draws the right end of a title bar: one button with a picture, a text or both, or, with
 * `isSearch`, two pictures with an action each. `RightFunction` carries contents and actions,
 * while the other props bring the colours, the mode of the button and a second way to disable it.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {AutoLockButton} from '../AutoLockButton.tsx';
import {type PictureSource, type PictureStyle, PictureView} from '../PictureView.tsx';
import {Press} from '../Press.tsx';

export type RightFunction = {
  callBack?(): void;
  textValue?: string;
  imgSource?: PictureSource;
  imgStyle?: PictureStyle;
  /** Says what a picture without text does. */
  label?: string;
  /** Two pictures side by side, each with its own action. */
  isSearch?: boolean;
  imgSource2?: PictureSource;
  callBack2?(): void;
  label2?: string;
  disabled?: boolean;
};

type Props = RightFunction & {mode: number; btnDisabled?: boolean; color: string; tintColor: string; tintsAll: boolean};

const SIZE = {width: 16, height: 16};
/**
 * Half of it goes to each picture: 2.5 to the right of the first and 2.5 to the left of the
 * second, so their areas meet without overlapping.
 */
const GAP = 5;
/** The two pictures stand closer than a finger is wide: neither takes what is meant for the other. */
const BEFORE = {top: 14, bottom: 14, left: 20, right: GAP / 2};
const AFTER = {top: 14, bottom: 14, left: GAP / 2, right: 18};

/** The button at the right end of a title bar. */
export function TitleRight({callBack, textValue, imgSource, imgStyle, disabled, btnDisabled, ...props}: Props) {
  // A visible text also serves as the spoken name unless a label is given; a picture alone has no
  // other name than its label.
  const {label = textValue, mode, color, tintColor, tintsAll} = props;
  if (props.isSearch) {
    // The tint comes last and so wins over a colour in `imgStyle`. Both pictures share this style.
    const style = {...(imgStyle ?? SIZE), tintColor};
    return (
      <View style={styles.pair}>
        <Press aria-label={label} reach={BEFORE} onPress={() => callBack?.()}>
          <PictureView source={imgSource} style={style} />
        </Press>
        <Press aria-label={props.label2} reach={AFTER} onPress={() => props.callBack2?.()}>
          <PictureView source={props.imgSource2} style={style} />
        </Press>
      </View>
    );
  }
  // A given `disabled` outranks `btnDisabled`, even when it is false, and it alone fades the
  // button. A picture with a style of its own keeps its colours unless `tintsAll` is set; one
  // without is drawn 16 by 16 and tinted.
  return (
    <AutoLockButton
      aria-label={label}
      mode={mode}
      disabled={disabled ?? btnDisabled}
      reach={14}
      style={[styles.button, disabled && styles.off]}
      onPress={() => callBack?.()}
    >
      <PictureView source={imgSource} style={imgStyle && !tintsAll ? imgStyle : {...(imgStyle ?? SIZE), tintColor}} />
      {!!textValue && (
        <AdaptorText numberOfLines={1} style={[styles.text, {color}]}>
          {textValue}
        </AdaptorText>
      )}
    </AutoLockButton>
  );
}

/**
 * Button and text may both shrink, so a long text is cut to its one line and does not push the
 * title bar wider.
 */
const styles = StyleSheet.create({
  pair: {flexDirection: 'row', gap: GAP},
  button: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4},
  off: {opacity: 0.5},
  text: {flexShrink: 1, fontSize: 15},
});
