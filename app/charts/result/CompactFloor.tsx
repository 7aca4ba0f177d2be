/*
 * Draws one compact entry: an avatar on the left, and beside it a head row above the text. The
 * head row holds the title or the person's name, then the mark and the time. Without a user the
 * avatar is anonymous and the name gives way to the title.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {timestampFormat} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';
import type {EmblemKind} from '../../ground/kit/person/Emblem.tsx';
import {PersonName} from '../../ground/kit/person/PersonName.tsx';
import {inFront} from '../../ground/kit/Press.tsx';

/**
 * A title wins over the user's name, though the avatar still shows the user. With neither of them
 * the name stays blank. A time of 0 is shown, since only undefined hides it.
 */
type Props = {
  /** Nobody for an asker who stays unnamed. */
  user?: {id: number; name: string; headPhotoSource?: string; emblem?: EmblemKind};
  /** In place of the name. */
  title?: string;
  /** Beside the name. */
  mark?: ReactNode;
  /** Milliseconds */
  time?: number;
  /** Longer words are cut. */
  lines?: number;
  /**
   * Without lines the text is shown at full length.
   */
  children: string;
};

/** Something that was said about a chart, to be read and no more. */
export const CompactFloor = ({user, title, mark, time, lines, children}: Props) => (
  <View style={styles.floor}>
    <Avatar
      isNamed
      size={32}
      userId={user?.id}
      name={user?.name}
      source={user?.headPhotoSource}
      isAnonymous={!user}
      emblem={user?.emblem}
    />
    <View style={styles.texts}>
      <View style={styles.head}>
        {title || !user ? (
          <AdaptorText style={styles.name}>{title}</AdaptorText>
        ) : (
          <PersonName name={user.name} userId={user.id} style={styles.name} />
        )}
        {mark}
        {time !== undefined && <AdaptorText style={styles.time}>{timestampFormat(time, true)}</AdaptorText>}
      </View>
      <AdaptorText selectable numberOfLines={lines} style={styles.text}>
        {children}
      </AdaptorText>
    </View>
  </View>
);

/**
 * The automatic left margin pushes the time to the right edge, and a long name shrinks to leave it
 * room.
 */
const styles = StyleSheet.create({
  floor: {flexDirection: 'row', gap: 10, paddingVertical: 8},
  texts: {flex: 1},
  head: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 6},
  name: {flexShrink: 1, fontSize: type.text, lineHeight: 22, fontWeight: '600', color: colours.ink},
  time: {marginLeft: 'auto', fontSize: type.caption, color: colours.faint},
  text: {fontSize: type.text, lineHeight: 23, color: colours.ink},
});
