/*
 * Stacks a large check, a heading and the given content in a Card that gets no onPress, so the
 * card itself takes no presses. The children all stand inside one text element and share its
 * style.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Card} from './Card.tsx';
import {Sign} from './Sign.tsx';
import {evenLines, wholeWords} from './webStyle.ts';

/** Something has been paid or published: what happens now. */
export const DoneCard = ({title, children}: {title: string; children: ReactNode}) => (
  <Card style={styles.card}>
    <Sign icon={CircleCheck} size={56} color={colours.accentStrong} />
    <AdaptorText role="heading" style={styles.title}>
      {title}
    </AdaptorText>
    <AdaptorText style={styles.text}>{children}</AdaptorText>
  </Card>
);

/**
 * Card puts this style after its own: the 28 replaces its padding above and below, while the sides
 * keep space.padding.
 */
const styles = StyleSheet.create({
  card: {alignItems: 'center', paddingVertical: 28},
  title: {marginTop: 12, fontSize: type.title, fontWeight: '600', color: colours.ink},
  text: {
    marginTop: 8,
    fontSize: type.text,
    lineHeight: 23,
    textAlign: 'center',
    color: colours.soft,
    ...evenLines,
    ...wholeWords,
  },
});
