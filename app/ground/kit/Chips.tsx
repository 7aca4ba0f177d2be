import {ScrollView, StyleSheet, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Badge} from './Badge.tsx';
import {useCentred} from './lists/useCentred.ts';
import {inFront, Press} from './Press.tsx';

type Props = {
  /** What is chosen. */
  label?: string;
  names: readonly string[];
  /** Position of the one in force, or those of several. */
  chosen: number | readonly number[];
  /** Position of the one that was pressed. */
  onChoose(index: number): void;
  /** Behind which of them something new waits. */
  news?: readonly boolean[];
  /** Keeps them in one line that scrolls, such as below a title bar. */
  oneLine?: boolean;
  /** They stand on the page's ground, not on a card. */
  onGround?: boolean;
};

/** Words to choose from, in as many lines as they need. */
export function Chips({label, names, chosen, onChoose, news = [], oneLine = false, onGround = false}: Props) {
  const several = typeof chosen !== 'number';
  const {list, measureBar, measure} = useCentred(several ? -1 : chosen);
  const chips = names.map((name, index) => {
    const on = several ? chosen.includes(index) : index === chosen;
    return (
      <Press
        key={name}
        role={several ? 'checkbox' : 'radio'}
        aria-checked={on}
        reach={4}
        style={[styles.chip, onGround && styles.card, on && {backgroundColor: colours.accentSoft}]}
        onLayout={oneLine ? event => measure(index, event) : undefined}
        onPress={() => onChoose(index)}
      >
        <AdaptorText numberOfLines={1} style={[styles.text, on && {fontWeight: '600', color: colours.accentStrong}]}>
          {name}
        </AdaptorText>
        {news[index] && <Badge />}
      </Press>
    );
  });
  const role = several ? 'group' : 'radiogroup';
  if (!oneLine) {
    return (
      <View role={role} aria-label={readable(label, true)} style={styles.lines}>
        {chips}
      </View>
    );
  }
  return (
    <ScrollView
      ref={list}
      horizontal
      role={role}
      aria-label={readable(label, true)}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.line}
      onLayout={measureBar}
    >
      {chips}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  lines: {...inFront, flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  strip: {flexGrow: 0, flexShrink: 0},
  line: {gap: 8, paddingHorizontal: space.margin, paddingVertical: 8},
  chip: {maxWidth: '100%', minHeight: 36, borderRadius: 18, paddingHorizontal: 14, backgroundColor: colours.ground},
  card: {backgroundColor: colours.card},
  text: {fontSize: type.text, color: colours.soft},
});
