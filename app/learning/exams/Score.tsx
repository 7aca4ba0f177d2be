/*
 * Draws the result of a paper as a ring with the score, a line saying whether it was passed, and a
 * note. It holds no state and does not compare score with passMark: the verdict comes from isPass
 * alone, so both must come from the same paper.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';

/**
 * passMark is used only for the default note and has no effect when note is given.
 */
type Props = {examType: string; score: number; passMark: number; isPass: boolean; note?: string};

/** What a paper has brought. */
export const Score = ({examType, score, passMark, isPass, note}: Props) => {
  // On a failed paper the number is soft, but the ring is fainter still and takes the hairline
  // colour.
  const colour = isPass ? colours.accentStrong : colours.soft;
  return (
    <View style={styles.head}>
      <View style={[styles.ring, {borderColor: isPass ? colours.accentStrong : colours.hairline}]}>
        <AdaptorText style={[styles.score, {color: colour}]}>{score}</AdaptorText>
        <AdaptorText style={styles.unit}>分</AdaptorText>
      </View>
      <AdaptorText role="heading" style={styles.word}>
        {isPass ? `${examType}已通过` : `${examType}没有通过`}
      </AdaptorText>
      <AdaptorText style={styles.note}>{note ?? `${passMark} 分通过`}</AdaptorText>
    </View>
  );
};

/**
 * The ring is a circle because its radius, 52, is half of its width and height of 104.
 */
const styles = StyleSheet.create({
  head: {
    alignItems: 'center',
    gap: 4,
    margin: space.margin,
    marginBottom: 0,
    padding: 24,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  ring: {
    width: 104,
    height: 104,
    marginBottom: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 52,
    borderWidth: 5,
  },
  score: {fontSize: type.greeting, lineHeight: 32, fontWeight: '600', fontVariant: ['tabular-nums']},
  unit: {fontSize: type.side, lineHeight: 16, color: colours.soft},
  word: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.text, lineHeight: 22, textAlign: 'center', color: colours.soft},
});
