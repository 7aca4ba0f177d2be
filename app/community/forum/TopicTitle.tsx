/*
 * Draws the head of the topic page once the writer's name has scrolled away: picture and name,
 * which lead to the writer's page, and a button to follow them. A writer without an id can be
 * neither opened nor followed, so the press is disabled and the button left out.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import type {Post} from './records.ts';

/** The topic's writer, while their name above the text is out of sight. */
export const TopicTitle = ({user: {id, name, headPhotoSource, emblem}}: Pick<Post, 'user'>) => (
  <View style={styles.title}>
    <Press disabled={!id} style={styles.person} onPress={() => void gotoNamed('UserDataPage', {userId: id})}>
      <Avatar source={{uri: headPhotoSource}} name={name} emblem={emblem} size={28} />
      <AdaptorText asWritten numberOfLines={1} style={styles.name}>
        {name}
      </AdaptorText>
    </Press>
    {id > 0 && <AttentionButton userId={id} />}
  </View>
);

/**
 * Both the person and the name may shrink, so a long name is cut to its one line and leaves room
 * for the button.
 */
const styles = StyleSheet.create({
  title: {flexDirection: 'row', alignItems: 'center', gap: 8},
  person: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flexShrink: 1, fontSize: type.body, fontWeight: '600', color: colours.ink},
});
