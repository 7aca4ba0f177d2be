import {observer} from 'mobx-react-lite';
import {StyleSheet, type TextStyle} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Line} from './Line.tsx';

type Props = {
  /** They stand between dots: 能否录用 · 雷火丰 → 泽雷随 */
  text: string;
  style?: TextStyle;
};

/** A side note of several facts. One that finds no room goes to the next line, whole. */
export const Facts = observer(({text, style}: Props) => (
  <Line testID="facts" style={styles.facts}>
    {readable(text)
      .split(' · ')
      .map((fact, index, {length}) => (
        <AdaptorText key={fact} asWritten numberOfLines={3} style={[styles.fact, style]}>
          {index < length - 1 ? `${fact} · ` : fact}
        </AdaptorText>
      ))}
  </Line>
));

const styles = StyleSheet.create({
  facts: {flexShrink: 1, columnGap: 0, rowGap: 0},
  fact: {flexShrink: 1, fontSize: type.side, lineHeight: 18, color: colours.faint},
});
