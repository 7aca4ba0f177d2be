/*
 * Draws a short label whose text and ground colours are picked together by `kind`, plain if none
 * is given.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {children: string; kind?: 'plain' | 'accent' | 'gold'};

/** A word about a post or its writer, on a ground of its own. */
export function Mark({children, kind = 'plain'}: Props) {
  // Both colours come from one entry, so they can't be mixed up; a new kind needs an entry here
  // and in Props.
  const look = {
    plain: {color: colours.soft, backgroundColor: colours.ground},
    accent: {color: colours.accentStrong, backgroundColor: colours.accentSoft},
    gold: {color: colours.gold, backgroundColor: colours.goldSoft},
  }[kind];
  return <AdaptorText style={[styles.mark, look]}>{children}</AdaptorText>;
}

const styles = StyleSheet.create({
  mark: {paddingHorizontal: 6, borderRadius: 4, overflow: 'hidden', fontSize: type.caption, lineHeight: 18},
});
