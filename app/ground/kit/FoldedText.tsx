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

const linesOf = (text: string, perLine: number) =>
  text.split('\n').reduce((lines, {length}) => lines + Math.max(Math.ceil(length / perLine), 1), 0);

/** Somebody's long text. It gives way to what stands below it, until it is wanted. */
export function FoldedText({text, lines, perLine = 22}: Props) {
  const [isWhole, setWhole] = useState(false);
  // One more line takes no more room than the word that would uncover it.
  const isLong = linesOf(text, perLine) > lines + 1;
  return (
    <View>
      <AdaptorText byPeople selectable numberOfLines={isLong && !isWhole ? lines : undefined} style={styles.text}>
        {text}
      </AdaptorText>
      {isLong && (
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
