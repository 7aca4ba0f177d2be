import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {Node} from '../../../markup/parseHtml.ts';
import {FittedImage} from '../kit/pictures/FittedImage.tsx';
import {keptFiles} from '../platform/keptFiles';

/** A picture of a draft, which lies on the phone. */
function KeptPicture({address}: {address: string}) {
  const [source, show] = useState<string>();
  const [width, measure] = useState(0);
  useEffect(() => {
    let isGone = false;
    void keptFiles.shown(address).then(
      found => isGone || show(found),
      () => {},
    );
    return () => void (isGone = true);
  }, [address]);
  return (
    <View style={styles.picture} onLayout={({nativeEvent}) => measure(nativeEvent.layout.width)}>
      {source && width > 0 && <FittedImage source={{uri: source}} width={width} resizeMode="contain" />}
    </View>
  );
}

/** For a `RichText` that shows a draft. */
export function drawKept(node: Node) {
  const address = typeof node !== 'string' && node.tag === 'img' ? node.attributes.src : undefined;
  return address?.startsWith('kept:') ? <KeptPicture address={address} /> : undefined;
}

const styles = StyleSheet.create({picture: {width: '100%', alignItems: 'center', marginVertical: 8}});
