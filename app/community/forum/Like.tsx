/*
 * Draws a thumb with the number of votes and passes the press on. It keeps no state: colour,
 * number and label follow from the props, so the owner has to change them after a vote.
 */
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {isUp: boolean; upSum: number; onPress(): void};

/** The user's vote for something that was said, with the votes of all. */
export function Like({isUp, upSum, onPress}: Props) {
  const color = isUp ? colours.accentStrong : colours.soft;
  // At 0 the word "赞" stands in place of the number, while the label still says "赞，0".
  return (
    <Press reach={10} aria-label={isUp ? `已赞，${upSum}` : `赞，${upSum}`} style={styles.like} onPress={onPress}>
      <Sign icon={ThumbsUp} size={16} color={color} />
      <AdaptorText style={[styles.text, {color}]}>{upSum || '赞'}</AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  like: {flexDirection: 'row', alignItems: 'center', gap: 4},
  text: {fontSize: type.side},
});
