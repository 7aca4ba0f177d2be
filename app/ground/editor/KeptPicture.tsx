/*
 * Draws the pictures of a draft inside rich text: a hook turns the kept address into a source, and
 * the picture appears once that source and the room for it are known.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {Node} from '../../../markup/parseHtml.ts';
import {FittedImage} from '../kit/pictures/FittedImage.tsx';
import {isKept} from './keptPictures.ts';
import {useShown} from './useShown.ts';

/** A picture of a draft, which lies on the phone. */
function KeptPicture({address}: {address: string}) {
  const source = useShown(address);
  // It is 0 until the first layout, and a picture isn't drawn at that width. The surrounding view
  // spans the full width by its style, so it can be measured while still empty.
  const [width, measure] = useState(0);
  return (
    <View style={styles.picture} onLayout={({nativeEvent}) => measure(nativeEvent.layout.width)}>
      {source && width > 0 && <FittedImage source={{uri: source}} width={width} resizeMode="contain" />}
    </View>
  );
}

/** For a `RichText` that shows a draft. */
export function drawKept(node: Node) {
  // Text nodes are plain strings without a tag. They, other tags and an img without src all end as
  // undefined.
  const address = typeof node !== 'string' && node.tag === 'img' ? node.attributes.src : undefined;
  return address && isKept(address) ? <KeptPicture address={address} /> : undefined;
}

const styles = StyleSheet.create({picture: {width: '100%', alignItems: 'center', marginVertical: 8}});
