/*
 * Draws a page's top bar: a back arrow on the left, the title in the middle and whatever the page
 * wants on the right. It doesn't navigate by itself; a press on the arrow only calls `callback`,
 * and without one nothing happens.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

export type TitleProps = {
  text?: string;
  /** True keeps the page open. */
  callback?(): unknown;
  /**
   * False takes away the arrow but leaves its empty side, so the title keeps its place.
   */
  isStackPage?: boolean;
  right?: ReactNode;
};

/** The bar at the top of a page. */
export function Title({text = '', callback, isStackPage = true, right}: TitleProps) {
  // The inset goes on the outer view as padding, so the card colour reaches up behind the status
  // bar while the bar itself keeps its 44 points.
  const {top} = useSafeAreaInsets();
  return (
    <View style={{paddingTop: top, backgroundColor: colours.card}}>
      <View style={styles.bar}>
        <View style={styles.side}>
          {isStackPage && (
            <Press aria-label="返回" style={styles.back} onPress={() => callback?.()}>
              <Sign icon={ChevronLeft} size={24} color={colours.ink} />
            </Press>
          )}
        </View>
        <AdaptorText role="heading" numberOfLines={1} style={styles.title}>
          {text}
        </AdaptorText>
        <View style={[styles.side, styles.right]}>{right}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {height: 44, flexDirection: 'row', alignItems: 'center'},
  side: {flex: 2, flexDirection: 'row'},
  right: {justifyContent: 'flex-end', paddingRight: 18},
  back: {alignItems: 'center'},
  title: {flex: 4, fontSize: type.bar, fontWeight: '700', color: colours.ink, textAlign: 'center'},
});
