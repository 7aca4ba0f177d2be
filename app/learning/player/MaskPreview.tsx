/*
 * Shows the limits of a lesson that is open only in part: a small pill while the beginning plays,
 * and a mask once it is over. Both are given the same `time` and draw only what they are told; the
 * parent decides when one takes the place of the other. Buying, going back and playing again leave
 * through callbacks, so nothing here unlocks the lesson.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {lengthText, spanText} from './lengthText.ts';
import {FilmButton, FilmSign} from './OnFilm.tsx';

/**
 * The one value is worded in two ways: spanText tells in the pill how much may be seen, lengthText
 * tells on the mask the point from which the film goes on.
 */
type Props = {
  /** How much of it may be seen, in ms. */
  time: number;
  /**
   * Called by the whole pill and by the main button of the mask. The mask takes `price` as
   * finished text and sets it behind 购买 unchanged.
   */
  toBuy(): void;
};

/** While only the beginning of a lesson may be seen. */
export const MaskPreviewBottom = ({time, toBuy}: Props) => (
  <Press reach={8} style={styles.preview} onPress={toBuy}>
    <AdaptorText style={styles.text}>{`试看 ${spanText(time)}`}</AdaptorText>
    <AdaptorText style={styles.link}>购买看全部</AdaptorText>
  </Press>
);

/** When that is over. Once paid, the film goes on from there. */
export const MaskPreviewEndCenter = ({
  time,
  price,
  toBuy,
  onBack,
  reload,
}: Props & {price: string; onBack(): void; reload(): void}) => (
  <View style={styles.mask}>
    <View style={styles.back}>
      <FilmSign icon={ChevronLeft} size={26} label="返回" onPress={onBack} />
    </View>
    <AdaptorText style={styles.title}>试看结束</AdaptorText>
    <AdaptorText style={styles.note}>{`买下课程，从 ${lengthText(time)} 接着看`}</AdaptorText>
    <View style={styles.buttons}>
      <FilmButton icon={RotateCcw} onPress={reload}>
        重看
      </FilmButton>
      <FilmButton isMain onPress={toBuy}>
        {`购买 ${price}`}
      </FilmButton>
    </View>
  </View>
);

/**
 * The mask is stretched to all four edges and centres its content, while `back` is placed
 * absolutely and so stays in the corner without moving the centre. The radius of the pill is half
 * its height of 30, which makes its ends round.
 */
const styles = StyleSheet.create({
  mask: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    backgroundColor: colours.veil,
  },
  back: {position: 'absolute', left: 4, top: 0},
  title: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.onVeil},
  note: {fontSize: type.side, lineHeight: 20, color: colours.onVeilSoft},
  buttons: {flexDirection: 'row', gap: 12, marginTop: 12},
  preview: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 30,
    borderRadius: 15,
    paddingHorizontal: 12,
    backgroundColor: colours.veil,
  },
  text: {fontSize: type.side, color: colours.onVeil},
  link: {fontSize: type.side, fontWeight: '600', color: colours.onVeilLink},
});
