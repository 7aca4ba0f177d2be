import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {subject: string; summaryText: string; picture?: string};

/** Chinese signs at the end of a sentence have room of their own. Paragraphs are joined by a blank. */
const AFTER_SENTENCE = /([。！？；…”）])\s+/g;

/** A topic in a list. */
export const TopicGist = ({subject, summaryText, picture}: Props) => (
  <View style={styles.gist}>
    <View style={styles.texts}>
      <AdaptorText byPeople role="heading" numberOfLines={2} style={styles.subject}>
        {subject}
      </AdaptorText>
      <AdaptorText byPeople numberOfLines={2} style={styles.summary}>
        {summaryText.replace(AFTER_SENTENCE, '$1')}
      </AdaptorText>
    </View>
    {picture && <Image aria-hidden source={{uri: picture}} style={styles.picture} />}
  </View>
);

const styles = StyleSheet.create({
  gist: {flexDirection: 'row', gap: 12, marginTop: 8},
  texts: {flex: 1},
  subject: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  summary: {marginTop: 4, fontSize: type.text, lineHeight: 22, color: colours.soft},
  picture: {width: 92, height: 72, borderRadius: 8, backgroundColor: colours.ground},
});
