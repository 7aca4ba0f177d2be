import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {QrCode} from '../kit/QrCode.tsx';
import {Drawing} from '../skins/pictures/Drawing';
import {fill} from '../skins/pictures/shapes.ts';
import {colours, space, type} from '../skins/look.ts';

/** The lines of 既济, as on the app's icon. */
const SEAL = [0, 1, 2, 3, 4, 5].map(line => {
  const y = 3 + line * 3.25;
  return fill(line % 2 ? `M3 ${y}h7.5v1.8h-7.5zM13.5 ${y}h7.5v1.8h-7.5z` : `M3 ${y}h18v1.8h-18z`);
});

/** The app's own sign. */
export const AppSign = ({size}: {size: number}) => (
  <View
    style={[styles.seal, {width: size, height: size, borderRadius: size * 0.23, backgroundColor: colours.accentStrong}]}
  >
    <Drawing shapes={SEAL} color={colours.onStrong} size={size * 0.66} />
  </View>
);

/** Stands above a picture that leaves the app, and says where it comes from. */
export const SnapHead = () => (
  <View style={styles.head}>
    <AppSign size={30} />
    <AdaptorText style={styles.name}>Ruvazu</AdaptorText>
  </View>
);

/** Below it: a code that leads to the page, and what it is for. */
export const SnapFoot = ({link, text}: {link: string; text: string}) => (
  <View style={styles.foot}>
    <View style={styles.words}>
      <AdaptorText style={styles.name}>{text}</AdaptorText>
      <AdaptorText style={styles.note}>长按识别二维码，或用相机扫一扫</AdaptorText>
    </View>
    <QrCode text={link} size={84} />
  </View>
);

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: space.padding,
    paddingVertical: 12,
    backgroundColor: colours.card,
  },
  seal: {alignItems: 'center', justifyContent: 'center'},
  name: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: space.padding,
    backgroundColor: colours.card,
  },
  words: {flex: 1, gap: 4},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
