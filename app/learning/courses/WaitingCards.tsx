import {StyleSheet, View} from 'react-native';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space} from '../../ground/skins/look.ts';

/**
 * Two cards fit in a row, so six make three rows.
 */
const CARDS = 6;

/** The gallery while its courses are on their way. */
export const WaitingCards = () => (
  <View role="progressbar" aria-label={readable('加载中', true)} style={styles.cards}>
    {Array.from({length: CARDS}, (_, index) => (
      <View key={index} style={styles.card}>
        <View style={styles.cover} />
        <View style={styles.line} />
        <View style={[styles.line, styles.short]} />
      </View>
    ))}
  </View>
);

/**
 * Two cards take 97.6% of the row and leave the rest to the gap, so a third one wraps.
 */
const styles = StyleSheet.create({
  cards: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, padding: space.margin, overflow: 'hidden'},
  card: {width: '48.8%', borderRadius: space.radius, backgroundColor: colours.card, overflow: 'hidden'},
  cover: {width: '100%', aspectRatio: 16 / 9, backgroundColor: colours.hairline},
  line: {height: 14, margin: 10, marginBottom: 0, borderRadius: 7, backgroundColor: colours.hairline},
  short: {width: '50%', marginBottom: 24},
});
