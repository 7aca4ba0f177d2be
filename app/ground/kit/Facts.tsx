import {observer} from 'mobx-react-lite';
import {StyleSheet, type TextStyle, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {adapterSize} from '../shell/scaling.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Line} from './Line.tsx';

type Props = {
  /** They stand between dots: 能否录用 · 雷火丰 → 泽雷随 */
  text: string;
  style?: TextStyle;
};

/** A side note of several facts. One that finds no room goes to the next line, whole. */
export const Facts = observer(({text, style}: Props) => {
  const dot = adapterSize(type.side);
  return (
    <View style={styles.facts}>
      {/* Each fact has its dot before it. That of the first one in a line lies outside, where nobody sees it. */}
      <Line testID="facts" style={[styles.line, {marginLeft: -dot}]}>
        {readable(text)
          .split(' · ')
          .map((fact, index) => (
            <View key={fact} style={styles.dotted}>
              <AdaptorText asWritten style={[styles.fact, style, styles.dot, {width: dot}]}>
                {index > 0 && '·'}
              </AdaptorText>
              <AdaptorText asWritten numberOfLines={3} style={[styles.fact, style, styles.text]}>
                {fact}
              </AdaptorText>
            </View>
          ))}
      </Line>
    </View>
  );
});

const styles = StyleSheet.create({
  facts: {flexShrink: 1, overflow: 'hidden'},
  line: {columnGap: 0, rowGap: 0},
  dotted: {flexDirection: 'row', flexShrink: 1},
  dot: {textAlign: 'center'},
  text: {flexShrink: 1},
  fact: {fontSize: type.side, lineHeight: 18, color: colours.faint},
});
