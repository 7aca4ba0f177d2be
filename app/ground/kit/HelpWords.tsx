import {StyleSheet} from 'react-native';
import type {Help} from '../../../almanac/liuyao/asked/helpFor.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {evenLines, wholeWords} from './webStyle.ts';

/** What somebody in need reads first, and what they can do. */
export const HelpWords = ({help: {says, todo}}: {help: Help}) => (
  <>
    <AdaptorText role="heading" style={styles.says}>
      {says}
    </AdaptorText>
    <AdaptorText style={styles.todo}>{todo}</AdaptorText>
  </>
);

/**
 * The spreads stand last, so what they hold wins over the same keys above them.
 */
const styles = StyleSheet.create({
  says: {
    marginTop: 4,
    marginBottom: 2,
    fontSize: type.title,
    lineHeight: 28,
    fontWeight: '600',
    color: colours.ink,
    ...evenLines,
    ...wholeWords,
  },
  todo: {fontSize: type.body, lineHeight: 24, color: colours.ink, ...wholeWords},
});
