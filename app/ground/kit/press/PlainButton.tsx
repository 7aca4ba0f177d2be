/*
 * Puts an optional text ahead of the children inside a `Press`, which takes the remaining props.
 */
import type {ReactNode} from 'react';
import type {StyleProp, TextStyle} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press, type PressProps} from '../Press.tsx';

export type PlainButtonProps = PressProps & {
  /**
   * An empty string still draws its text element; undefined leaves it out.
   */
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  /**
   * Taken out before the spread, so `Press` doesn't get it.
   */
  frequencyEnable?: boolean;
  children?: ReactNode;
};

/** A press area with a text of any look. */
export const PlainButton = ({text, textStyle, frequencyEnable: _, children, ...rest}: PlainButtonProps) => (
  <Press {...rest}>
    {text !== undefined && <AdaptorText style={textStyle}>{text}</AdaptorText>}
    {children}
  </Press>
);
