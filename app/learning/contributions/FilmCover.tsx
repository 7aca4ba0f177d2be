/*
 * Draws a small cover with what is known about the film laid over it. Place and price are badges
 * in the upper left corner, the length one in the lower right. With an act the length moves into a
 * strip along the lower edge, beside the act's words.
 */
import {Image, StyleSheet, View} from 'react-native';
import {useShown} from '../../ground/editor/useShown.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {lengthText} from '../player/index.ts';

/**
 * Whatever is left out isn't drawn. Place and price share a corner, so a caller gives one of them.
 */
type Props = {
  /**
   * A path that starts with /static/ is asked for with size=350; others are passed on as they are.
   */
  cover: string;
  /** In ms; 0 where nobody knows. */
  duration?: number;
  /** Its place among others, from 1. */
  place?: number;
  /** What it costs or will cost, in yuan. */
  price?: number;
  /** The act of a press on it, over its lower edge. */
  act?: string;
};

/** The cover of a film in a row. */
export function FilmCover({cover, duration = 0, place, price, act}: Props) {
  // Only what was uploaded comes in several sizes.
  const uri = useShown(cover.startsWith('/static/') ? `${cover}?size=350` : cover);
  // Empty for an unknown length, which then gets no badge; a strip stays, with its right side
  // blank.
  const length = duration > 0 ? lengthText(duration) : '';
  // Until there is a uri the grey ground shows at full size, so rows don't jump. A price of 0 says
  // 免费, while an undefined one says nothing, hence the comparison with undefined.
  return (
    <View style={styles.cover}>
      {uri !== undefined && <Image aria-hidden source={{uri}} style={styles.picture} />}
      {place !== undefined && <AdaptorText style={[styles.note, styles.place]}>{place}</AdaptorText>}
      {price !== undefined && (
        <AdaptorText style={[styles.note, styles.place]}>{price > 0 ? yuanText(price) : '免费'}</AdaptorText>
      )}
      {act !== undefined ? (
        <View style={styles.strip}>
          <AdaptorText numberOfLines={1} style={[styles.words, styles.act]}>
            {act}
          </AdaptorText>
          <AdaptorText style={styles.words}>{length}</AdaptorText>
        </View>
      ) : (
        length !== '' && <AdaptorText style={[styles.note, styles.length]}>{length}</AdaptorText>
      )}
    </View>
  );
}

/**
 * 96 by 54 is 16 to 9. The hidden overflow rounds the corners of picture and strip along with the
 * cover's.
 */
const styles = StyleSheet.create({
  cover: {width: 96, height: 54, borderRadius: 8, backgroundColor: colours.hairline, overflow: 'hidden'},
  picture: {width: '100%', height: '100%'},
  note: {
    position: 'absolute',
    minWidth: 16,
    borderRadius: 4,
    paddingHorizontal: 4,
    fontSize: type.caption,
    lineHeight: 16,
    textAlign: 'center',
    color: colours.onVeil,
    backgroundColor: colours.veil,
  },
  place: {top: 4, left: 4},
  length: {right: 4, bottom: 4},
  strip: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 6,
    backgroundColor: colours.veil,
  },
  act: {flexShrink: 1},
  words: {fontSize: type.caption, lineHeight: 20, color: colours.onVeil},
});
