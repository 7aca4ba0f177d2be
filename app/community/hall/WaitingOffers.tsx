/*
 * Draws six grey cards as a placeholder while a list of offers loads. It has no state and takes no
 * props. To a screen reader the whole is one progress bar with a label.
 */
import {StyleSheet, View} from 'react-native';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space} from '../../ground/skins/look.ts';

/** Offers that are on their way, in grey and in their own shape. */
export const WaitingOffers = () => (
  <View role="progressbar" aria-label={readable('加载中', true)} style={styles.cards}>
    {Array.from({length: 6}, (_, index) => (
      <View key={index} style={styles.card}>
        <View style={[styles.grey, styles.tile]} />
        <View style={styles.lines}>
          <View style={[styles.grey, styles.question]} />
          <View style={[styles.grey, styles.notes]} />
          <View style={styles.facts}>
            <View style={[styles.grey, styles.time]} />
            <View style={[styles.grey, styles.reward]} />
          </View>
        </View>
      </View>
    ))}
  </View>
);

/**
 * `cards` may shrink and cuts off what doesn't fit, so six cards do no harm on a small screen.
 * Margins, radius and colour are those of the card in OfferCard and should change together with
 * them, or the page jumps when the real rows arrive.
 */
const styles = StyleSheet.create({
  cards: {flexShrink: 1, overflow: 'hidden'},
  card: {
    flexDirection: 'row',
    gap: 12,
    margin: space.margin,
    marginBottom: 0,
    padding: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  grey: {backgroundColor: colours.hairline, borderRadius: 4},
  tile: {width: 48, height: 52, borderRadius: 8},
  lines: {flex: 1, gap: 10},
  question: {width: '90%', height: 18},
  notes: {width: '60%', height: 13},
  facts: {flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center'},
  time: {width: 88, height: 13},
  reward: {width: 72, height: 18},
});
