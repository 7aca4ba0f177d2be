/*
 * Draws a quoted text as a single tinted strip, cut short where its width ends.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';

/** The words that something answers, in one line below it. */
export const Quote = ({children}: {children: string}) => (
  <AdaptorText byPeople numberOfLines={1} style={styles.quote}>
    {children}
  </AdaptorText>
);

/**
 * There is no vertical padding: the line height of 36 alone gives the strip its height.
 */
const styles = StyleSheet.create({
  quote: {
    marginTop: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: type.text,
    lineHeight: 36,
    color: colours.soft,
    backgroundColor: colours.ground,
  },
});
