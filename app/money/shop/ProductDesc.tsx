/*
 * Turns the code of a description into pieces and draws them one below the other, in their order.
 * Words need nothing more, while a picture also has to find out its proportions before it gets its
 * final height.
 */
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {VideoPlayer} from '../../ground/media/index.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import {type Piece, productPieces} from './productPieces.ts';

/** What the shop tells of a product, in words, pictures and videos. */
export const ProductDesc = ({code}: {code: string}) => (
  <View style={styles.desc}>
    {productPieces(code).map((piece, index) => (
      <PieceView key={index} {...piece} />
    ))}
  </View>
);

/**
 * Pictures and videos hold a path as their content, which needs shopAddress; the other kinds hold
 * the words themselves.
 */
function PieceView({kind, content}: Piece) {
  if (kind === 'picture') return <Picture uri={shopAddress(content)} />;
  if (kind === 'video') return <VideoPlayer source={{uri: shopAddress(content)}} style={styles.video} />;
  // A title differs by its style and by its heading role, which screen readers use.
  return (
    <AdaptorText role={kind === 'title' ? 'heading' : undefined} style={kind === 'title' ? styles.title : styles.text}>
      {content}
    </AdaptorText>
  );
}

/** As wide as the text, and a square until its proportions are known. */
function Picture({uri}: {uri: string}) {
  // Width divided by height: 1200 by 800 gives 1.5, so at a width of 300 the picture becomes 200
  // high.
  const [ratio, setRatio] = useState(1);
  // Measures again when the address changes. If that fails, the ratio stays as it was.
  useEffect(
    () =>
      Image.getSize(
        uri,
        (width, height) => setRatio(width / height),
        () => {},
      ),
    [uri],
  );
  return <Image aria-hidden source={{uri}} style={[styles.picture, {aspectRatio: ratio}]} />;
}

const styles = StyleSheet.create({
  desc: {gap: 10, marginTop: 8},
  text: {fontSize: type.text, lineHeight: 26, color: colours.ink},
  title: {marginTop: 6, fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  picture: {width: '100%', borderRadius: 8, backgroundColor: colours.ground},
  video: {width: '100%', aspectRatio: 4 / 3, borderRadius: 8, overflow: 'hidden'},
});
