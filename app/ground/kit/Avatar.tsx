import {useState} from 'react';
import {Image, type ImageURISource, StyleSheet, View} from 'react-native';
import {DomainUtil} from '../network/DomainUtil.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Emblem, type EmblemKind} from './person/Emblem.tsx';
import {inFront, Press} from './Press.tsx';

type AvatarProps = {
  /** An address, which may be a path of the service. */
  source?: ImageURISource;
  /** Its first sign stands where there is no picture. */
  name?: string;
  size?: number;
  /** The person's emblem: the service tells it of everybody whom it names. */
  emblem?: EmblemKind;
  onPress?(): void;
  /** The name beside it does the same: keyboards and screen readers need it only once. */
  isNamed?: boolean;
};

/** A person's picture in a circle. */
export function Avatar({source, name = '', size = 44, emblem, onPress, isNamed = false}: AvatarProps) {
  const [missing, setMissing] = useState<string>();
  const uri = source?.uri;
  const circle = {width: size, height: size, borderRadius: size / 2};
  const picture =
    uri && missing !== uri ? (
      <Image
        source={{...source, uri: DomainUtil.getImgUrl(uri)}}
        style={[styles.picture, circle]}
        onError={() => setMissing(uri)}
      />
    ) : (
      <View style={[styles.picture, circle, {backgroundColor: colours.accentSoft}]}>
        <AdaptorText
          asWritten
          style={{fontSize: size < 32 ? type.caption : type.bar, fontWeight: '600', color: colours.accentStrong}}
        >
          {[...name.trim()][0] ?? '易'}
        </AdaptorText>
      </View>
    );
  // Without anything to do of its own it leaves presses to the row that it stands in, which says the name.
  const face = onPress ? (
    <Press
      aria-label={name || '头像'}
      {...(isNamed && {'aria-hidden': true, tabIndex: -1})}
      reach={Math.max(0, 44 - size) / 2}
      onPress={onPress}
    >
      {picture}
    </Press>
  ) : (
    <View aria-hidden>{picture}</View>
  );
  // No wider than the picture, or the mark would stand at the far end of a column.
  return (
    <View style={[{width: size, height: size}, onPress && inFront]}>
      {face}
      <Emblem kind={emblem} beside={size} />
    </View>
  );
}

const styles = StyleSheet.create({
  picture: {alignItems: 'center', justifyContent: 'center', backgroundColor: colours.ground},
});
