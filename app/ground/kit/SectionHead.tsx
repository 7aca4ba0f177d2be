import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {inFront, Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

type Props = {
  title: string;
  /** Beside the title, such as a count. */
  note?: string;
  /** The words for the way on. Without `onMore` they are only shown, for a card that leads there as a whole. */
  more?: string;
  onMore?(): void;
  /** It stands on the page's ground, above a card. */
  onGround?: boolean;
};

/** Heads a card or a part of a page, with the way to all that belongs to it. */
export function SectionHead({title, note, onMore, more = onMore && '看更多', onGround = false}: Props) {
  const way = (
    <>
      <AdaptorText style={styles.moreText}>{more}</AdaptorText>
      <Sign icon={ChevronRight} size={16} color={colours.soft} />
    </>
  );
  return (
    <View style={[styles.head, onGround && styles.aboveCard]}>
      <AdaptorText role="heading" style={styles.title}>
        {title}
        {note !== undefined && <AdaptorText style={styles.note}>{`  ${note}`}</AdaptorText>}
      </AdaptorText>
      {onMore ? (
        <Press aria-label={`${title}，${more}`} reach={12} style={styles.more} onPress={onMore}>
          {way}
        </Press>
      ) : (
        more !== undefined && <View style={styles.more}>{way}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: {...inFront, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  aboveCard: {marginTop: 20, marginHorizontal: space.margin + 4},
  title: {flexShrink: 1, fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, fontWeight: '400', color: colours.soft},
  more: {flexDirection: 'row', alignItems: 'center', marginRight: -4},
  moreText: {fontSize: type.side, color: colours.soft},
});
