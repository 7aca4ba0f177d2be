/*
 * Draws one wrapping line: a pressable phrase with an optional tick box, followed by links. It
 * keeps no state: the tick comes in through isTicked and a press goes out through onToggle, so the
 * caller decides whether the box changes. The links stand outside the checkbox, so opening a text
 * does not toggle the tick.
 */
import {Fragment} from 'react';
import {type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {CheckMark} from '../../../ground/kit/CheckMark.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {colours} from '../../../ground/skins/look.ts';

type Props = {
  /** Missing where there is nothing to tick. */
  isTicked?: boolean;
  /**
   * Called for a press on the box or on the text beside it, also where isTicked is missing and no
   * box is drawn.
   */
  onToggle(): void;
  text: string;
  /**
   * The text of a link is also its React key, so the links of one line need different texts.
   */
  links: readonly {text: string; onPress(): void}[];
  /** Stands between the links. */
  and?: string;
  style?: StyleProp<ViewStyle>;
  textStyle: TextStyle;
};

/** "I agree to …" with links to what is agreed to. */
export function AgreementLine({isTicked, onToggle, text, links, and = '', style, textStyle}: Props) {
  // Without isTicked the line is still announced as a checkbox, and as a checked one. The word
  // between links is drawn before each link but the first: once for two links, not at all for one.
  return (
    <View style={[styles.line, style]}>
      <Press role="checkbox" aria-checked={isTicked ?? true} style={styles.tick} onPress={onToggle}>
        {isTicked !== undefined && <CheckMark checked={isTicked} />}
        <AdaptorText style={textStyle}>{text}</AdaptorText>
      </Press>
      {links.map((link, index) => (
        <Fragment key={link.text}>
          {index > 0 && and !== '' && <AdaptorText style={textStyle}>{and}</AdaptorText>}
          <Press role="link" style={styles.link} onPress={link.onPress}>
            <AdaptorText style={[textStyle, {color: colours.accent}]}>{link.text}</AdaptorText>
          </Press>
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center'},
  tick: {flexDirection: 'row', alignItems: 'center', gap: 6},
  link: {minWidth: 0},
});
