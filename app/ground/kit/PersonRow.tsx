import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Avatar} from './Avatar.tsx';
import {CheckMark} from './CheckMark.tsx';
import {Facts} from './Facts.tsx';
import type {EmblemKind} from './person/Emblem.tsx';
import {Press} from './Press.tsx';

type Props = {
  name: string;
  /** Address of the picture. */
  picture?: string;
  emblem?: EmblemKind;
  /** Right after the name, such as 在线. */
  mark?: string;
  /** Below the name: level, accuracy, strong points. */
  note?: string;
  /** Before the picture. */
  left?: ReactNode;
  /** Makes the row one to choose: whether it is chosen. */
  chosen?: boolean;
  /** At the right end: a small `Button`, a time. */
  right?: ReactNode;
  onPress?(): void;
};

/** A person in a list. */
export function PersonRow({name, picture, emblem, mark, note, left, chosen, right, onPress}: Props) {
  const person = (
    <>
      {left}
      {chosen !== undefined && <CheckMark checked={chosen} />}
      <Avatar source={{uri: picture}} name={name} emblem={emblem} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {name}
          </AdaptorText>
          {mark !== undefined && <AdaptorText style={[styles.mark, {color: colours.accentStrong}]}>{mark}</AdaptorText>}
        </View>
        {note !== undefined && <Facts text={note} />}
      </View>
    </>
  );
  return (
    <View style={styles.row}>
      {onPress ? (
        <Press
          role={chosen === undefined ? 'button' : 'checkbox'}
          aria-checked={chosen}
          style={styles.person}
          onPress={onPress}
        >
          {person}
        </Press>
      ) : (
        <View style={styles.person}>{person}</View>
      )}
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: space.padding},
  person: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingVertical: 10},
  texts: {flex: 1},
  // A note that doesn't fit beside the name goes below it, whole.
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8},
  name: {flexShrink: 1, fontSize: type.body, lineHeight: 22, fontWeight: '500', color: colours.ink},
  mark: {fontSize: type.side},
});
