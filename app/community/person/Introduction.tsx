import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';

const FOLDED = 4;
/** So many signs stand in a line on most phones. */
const LINE = 22;

const linesOf = (text: string) =>
  text.split('\n').reduce((lines, {length}) => lines + Math.max(Math.ceil(length / LINE), 1), 0);

/** What somebody says of themselves. A long text gives way to what they have done, until it is wanted. */
export function Introduction({text}: {text: string}) {
  const [isWhole, setWhole] = useState(false);
  // One more line takes no more room than the word that would uncover it.
  const isLong = linesOf(text) > FOLDED + 1;
  return (
    <View style={styles.introduction}>
      <AdaptorText byPeople selectable numberOfLines={isLong && !isWhole ? FOLDED : undefined} style={styles.text}>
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
  introduction: {marginTop: 14},
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  switch: {alignSelf: 'flex-start'},
  word: {fontSize: type.text, lineHeight: 24},
});
