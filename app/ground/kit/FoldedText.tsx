import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';
import {colours, type} from '../skins/look.ts';

type Props = {
  text: string;
  /** So many stand there at first. */
  lines: number;
  /** How many signs a line holds on most phones. */
  perLine?: number;
};

/** Latin letters and digits are half as wide as all others. */
const roomOf = (text: string) => [...text].reduce((room, sign) => room + (sign <= '~' ? 0.5 : 1), 0);

const linesOf = (text: string, perLine: number) =>
  text.split('\n').reduce((lines, part) => lines + Math.max(Math.ceil(roomOf(part) / perLine), 1), 0);

/**
 * Whether a text is worth folding: one more line takes no more room than the word that would uncover it. Any other text has to stand
 * there whole, since nobody knows its lines exactly.
 */
export const isLong = (text: string, lines: number, perLine: number) => linesOf(text, perLine) > lines + 1;

/** Somebody's long text. It gives way to what stands below it, until it is wanted. */
export function FoldedText({text, lines, perLine = 22}: Props) {
  const [isWhole, setWhole] = useState(false);
  const folds = isLong(text, lines, perLine);
  return (
    <View>
      <AdaptorText byPeople selectable numberOfLines={folds && !isWhole ? lines : undefined} style={styles.text}>
        {text}
      </AdaptorText>
      {folds && (
        <Press reach={12} aria-expanded={isWhole} style={styles.switch} onPress={() => setWhole(!isWhole)}>
          <AdaptorText style={[styles.word, {color: colours.accentStrong}]}>{isWhole ? '收起' : '展开'}</AdaptorText>
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  switch: {alignSelf: 'flex-start'},
  word: {fontSize: type.text, lineHeight: 24},
});
