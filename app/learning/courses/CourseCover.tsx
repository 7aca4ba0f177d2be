/*
 * Draws a cover in 16:9 with the length of the film on it. Given `views`, it lays a shaded strip
 * with plays and length along the lower edge; otherwise the length stands alone in a small box. A
 * bar for the part already watched comes last and so lies over both the picture and the strip.
 */
import Play from 'lucide-react-native/icons/play';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {VerticalGradient} from '../../ground/platform/VerticalGradient';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {lengthText} from '../player/index.ts';

/**
 * `views` decides the layout by being there, not by its size: 0 still brings the strip. `watched`
 * is cut off at 1, so 1.2 fills the bar and doesn't run past it; at 0 there is no bar.
 */
type Props = {
  /**
   * The address as the course has it; DomainUtil makes the picture's address of it.
   */
  cover: string;
  /** In ms. */
  duration: number;
  /** Stands beside the length, on covers that are large enough. */
  views?: number;
  /** The part that has been watched, from 0 to 1. */
  watched?: number;
};

/** The picture of a course, as wide as its place. */
export const CourseCover = ({cover, duration, views, watched = 0}: Props) => (
  <View style={styles.cover}>
    <Image aria-hidden source={{uri: DomainUtil.getImgUrl(cover)}} style={styles.picture} />
    {views === undefined ? (
      <AdaptorText style={styles.length}>{lengthText(duration)}</AdaptorText>
    ) : (
      <VerticalGradient
        stops={[
          [colours.clear, 0],
          [colours.shade, 1],
        ]}
        style={styles.foot}
      >
        <View role="img" aria-label={readable(`${views} 次播放`, true)} style={styles.views}>
          <Sign icon={Play} size={12} color={colours.onVeil} weight={2.4} />
          <AdaptorText style={styles.figure}>{NumberUtil.formatNumber(views)}</AdaptorText>
        </View>
        <AdaptorText style={styles.figure}>{lengthText(duration)}</AdaptorText>
      </VerticalGradient>
    )}
    {watched > 0 && (
      <View style={styles.track}>
        <View style={[styles.way, {width: `${Math.min(1, watched) * 100}%`, backgroundColor: colours.accent}]} />
      </View>
    )}
  </View>
);

/**
 * The height follows from the width: 112 wide gives 63 high. The bar takes the lowest 4 points.
 * The box with the length begins at 7, clear of it, and the strip keeps 4 free below its figures
 * for the same reason.
 */
const styles = StyleSheet.create({
  cover: {width: '100%', aspectRatio: 16 / 9, backgroundColor: colours.hairline, overflow: 'hidden'},
  picture: {width: '100%', height: '100%'},
  foot: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    paddingTop: 14,
    paddingBottom: 4,
  },
  views: {flexDirection: 'row', alignItems: 'center', gap: 3},
  figure: {fontSize: type.caption, lineHeight: 18, fontWeight: '500', color: colours.onVeil},
  length: {
    position: 'absolute',
    right: 5,
    bottom: 7,
    borderRadius: 4,
    paddingHorizontal: 5,
    fontSize: type.caption,
    lineHeight: 16,
    color: colours.onVeil,
    backgroundColor: colours.veil,
  },
  track: {position: 'absolute', right: 0, bottom: 0, left: 0, height: 4, backgroundColor: colours.onVeilSoft},
  way: {height: 4},
});
