/*
 * Draws a card whose head can be pressed and whose body is mounted only while the caller says it
 * is open; it keeps no state, so a press does nothing but call back, and the caller must change
 * isOpen.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';

type Props = {name: string; count: string; isOpen: boolean; onPress(): void; children: ReactNode};

/** What the user has published of one kind. A press on its head opens or folds it. */
export const GroupCard = ({name, count, isOpen, onPress, children}: Props) => (
  <Card style={styles.card}>
    <Press aria-expanded={isOpen} style={styles.head} onPress={onPress}>
      <AdaptorText style={styles.name}>{name}</AdaptorText>
      <AdaptorText style={styles.count}>{count}</AdaptorText>
      <Sign icon={isOpen ? ChevronUp : ChevronDown} size={20} color={colours.outline} />
    </Press>
    {isOpen && children}
  </Card>
);

/**
 * The card gives up its padding so that the head can reach its edges, and the head brings its own
 * at the sides. The count takes what is left of the row, which pushes the arrow to the far end.
 */
const styles = StyleSheet.create({
  card: {padding: 0},
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 6,
    paddingHorizontal: space.padding,
  },
  name: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  count: {flex: 1, fontSize: type.text, color: colours.faint},
});
