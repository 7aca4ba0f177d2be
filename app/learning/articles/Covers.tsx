/*
 * Shows a sideways strip of pictures, one of them marked as chosen, with a tile at the end for the
 * album. The strip holds no choice of its own: the chosen address comes in from the parent, a
 * press sends an address back out, and the mark moves only when the parent passes the new value
 * down.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import {Image, ScrollView, StyleSheet, View} from 'react-native';
import {useShown} from '../../ground/editor/useShown.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {Option} from '../../ground/kit/Option.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * Addresses also serve as list keys, so each may occur only once in covers. If chosen matches none
 * of them, no tile is marked. Whatever onPick returns is dropped, so a failure in it has to be
 * handled by the caller.
 */
type Props = {covers: readonly string[]; chosen: string; onChoose(address: string): void; onPick(): unknown};

/** The pictures that may stand for an article in lists. */
export const Covers = ({covers, chosen, onChoose, onPick}: Props) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.covers}>
    {covers.map((address, index) => (
      <Cover
        key={address}
        address={address}
        label={`封面 ${index + 1}`}
        isChosen={address === chosen}
        onPress={() => onChoose(address)}
      />
    ))}
    <Press style={[styles.cover, styles.album]} onPress={() => void onPick()}>
      <Sign icon={ImageIcon} size={20} color={colours.ink} />
      <AdaptorText style={styles.word}>相册</AdaptorText>
    </Press>
  </ScrollView>
);

type CoverProps = {address: string; label: string; isChosen: boolean; onPress(): void};

function Cover({address, label, isChosen, onPress}: CoverProps) {
  // Each picture needs its own hook call, which is why a cover is a component and not part of the
  // loop above. While there is no source the tile still stands, can be pressed and can carry its
  // mark.
  const source = useShown(address);
  return (
    <Option isChosen={isChosen} aria-label={label} style={styles.cover} onPress={onPress}>
      {source && <Image source={{uri: source}} style={styles.picture} />}
      {isChosen && (
        <View style={styles.mark}>
          <CheckMark checked />
        </View>
      )}
    </Option>
  );
}

const styles = StyleSheet.create({
  covers: {gap: 8},
  cover: {width: 78, height: 64, borderRadius: 10, padding: 2, overflow: 'hidden'},
  picture: {width: '100%', height: '100%', borderRadius: 7, backgroundColor: colours.ground},
  mark: {position: 'absolute', right: 4, bottom: 4, borderRadius: 12, backgroundColor: colours.card},
  album: {alignItems: 'center', gap: 2, backgroundColor: colours.ground},
  word: {fontSize: type.side, color: colours.ink},
});
