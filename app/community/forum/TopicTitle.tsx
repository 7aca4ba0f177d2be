import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import type {Post} from './records.ts';

/** Whose topic it is, while their name above the text is out of sight. */
export const TopicTitle = ({user: {id, name, headPhotoSource}}: Pick<Post, 'user'>) => (
  <View style={styles.title}>
    <Avatar source={{uri: headPhotoSource}} name={name} size={28} />
    <AdaptorText asWritten numberOfLines={1} style={styles.name}>
      {name}
    </AdaptorText>
    {id > 0 && <AttentionButton userId={id} />}
  </View>
);

const styles = StyleSheet.create({
  title: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flexShrink: 1, fontSize: type.body, fontWeight: '600', color: colours.ink},
});
