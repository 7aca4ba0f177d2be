/*
 * Draws one line of a choice between purchases: a check mark, the name over its note, and the
 * price in yuan at the right end. It keeps no state, so a press only calls `onPress`, and the mark
 * moves once the parent passes a new `isChosen`.
 */
import {StyleSheet, View} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {CheckMark} from './CheckMark.tsx';
import {Facts} from './Facts.tsx';
import {Press} from './Press.tsx';
import {Price} from './Price.tsx';

type Props = {name: string; note: string; yuan: number; isChosen: boolean; onPress(): void};

/** One of several things that can be bought, with what it brings. They stand in a `radiogroup` in a card or sheet. */
export const PriceOption = ({name, note, yuan, isChosen, onPress}: Props) => (
  <Press
    role="radio"
    aria-checked={isChosen}
    style={[styles.option, isChosen && {backgroundColor: colours.accentSoft}]}
    onPress={onPress}
  >
    <CheckMark checked={isChosen} />
    <View style={styles.words}>
      <AdaptorText style={styles.name}>{name}</AdaptorText>
      <Facts text={note} style={styles.note} />
    </View>
    <Price yuan={yuan} size={type.title} />
  </Press>
);

/**
 * The margin of -8 and the padding of 8 cancel out: the words stay in line with what surrounds the
 * row, while the tint of the chosen one reaches 8 further on both sides.
 */
const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 12,
    minHeight: 64,
    marginHorizontal: -8,
    paddingHorizontal: 8,
    paddingVertical: 10,
    borderRadius: 10,
  },
  words: {flex: 1, gap: 2},
  name: {fontSize: type.body, lineHeight: 22, fontWeight: '600', color: colours.ink},
  note: {color: colours.soft},
});
