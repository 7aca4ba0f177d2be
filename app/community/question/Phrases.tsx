/*
 * Shows suggestions for going on with an answer as a strip that can be unfolded. Folded, the
 * phrases scroll sideways in one line; open, they wrap and scroll downwards within a limited
 * height. A press on a phrase hands the whole suggestion to onChoose, and what is done with it is
 * up to the parent. The only state is whether the reader wants to see all, and nothing is drawn
 * without suggestions.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {keepsFocus} from '../../ground/kit/press/keepsFocus.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {Suggestion} from './Suggestions.ts';

/** So many fit into one line. */
const LINE = 2;

type Props = {found: readonly Suggestion[]; onChoose(suggestion: Suggestion): void};

/** What an answer may go on with. One line leaves the chart in sight; a press shows the others below it. */
export function Phrases({found, onChoose}: Props) {
  const [isWhole, showWhole] = useState(false);
  if (!found.length) return null;
  // The wish to see all counts only above two suggestions. If the list shrinks from five to two it
  // folds by itself, and with five again it is open again, since isWhole was kept.
  const isOpen = isWhole && found.length > LINE;
  // The key changes with isOpen, so switching direction mounts a new ScrollView that begins at its
  // start instead of keeping the old offset. Taps reach the phrases while the keyboard is up and
  // don't close it.
  return (
    <View style={styles.strip}>
      <ScrollView
        key={String(isOpen)}
        horizontal={!isOpen}
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        style={styles.room}
        contentContainerStyle={[styles.phrases, isOpen && styles.lines]}
      >
        {found.map(suggestion => (
          <Phrase key={suggestion.value} suggestion={suggestion} onPress={() => onChoose(suggestion)} />
        ))}
      </ScrollView>
      {found.length > LINE && (
        <Press
          {...keepsFocus}
          aria-label={t('bus.question.allPhrases')}
          aria-expanded={isOpen}
          reach={5}
          style={styles.fold}
          onPress={() => showWhole(!isOpen)}
        >
          <Sign icon={isOpen ? ChevronUp : ChevronDown} size={20} color={colours.soft} />
        </Press>
      )}
    </View>
  );
}

function Phrase({suggestion: {key, value}, onPress}: {suggestion: Suggestion; onPress(): void}) {
  // Splits the value around the first place where the key occurs, to stress it. For the key "rain"
  // in "light rain soon", at is 6, which gives "light ", "rain" and " soon". The key has to occur
  // in the value for this to hold.
  const at = value.indexOf(key);
  return (
    <Press {...keepsFocus} aria-label={value} reach={5} style={styles.phrase} onPress={onPress}>
      <AdaptorText style={styles.words}>
        {value.slice(0, at)}
        <AdaptorText style={[styles.words, {fontWeight: '600', color: colours.accentStrong}]}>{key}</AdaptorText>
        {value.slice(at + key.length)}
      </AdaptorText>
    </Press>
  );
}

/**
 * The strip reaches over the margin on both sides, and the padding of the phrases brings the first
 * one back in line with the text around it.
 */
const styles = StyleSheet.create({
  strip: {flexDirection: 'row', marginHorizontal: -space.margin},
  // Three lines and the half of a fourth, which tells that there are more.
  room: {flex: 1, maxHeight: 150},
  phrases: {gap: 8, paddingHorizontal: space.margin},
  lines: {flexDirection: 'row', flexWrap: 'wrap'},
  phrase: {minHeight: 34, paddingHorizontal: 14, borderRadius: 17, backgroundColor: colours.ground},
  words: {fontSize: type.text, color: colours.ink},
  fold: {alignItems: 'center', width: 44, height: 34},
});
