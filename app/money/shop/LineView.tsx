/*
 * Draws one row of goods: picture, name, description, price and count. It keeps no state and asks
 * the service for nothing; what it shows comes in through its props. Callers adapt the row through
 * the slots at its left and right, and a press on the picture opens the product.
 */
import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import type {Line} from './records.ts';

type Props = {
  /**
   * Just the fields that are shown or needed for the press, so a cart line and an order item both
   * fit, whatever else they hold.
   */
  line: Pick<Line, 'productId' | 'productName' | 'productLogo' | 'goodsDesc' | 'goodsNowPrice' | 'count'>;
  /**
   * Stands before the picture, outside its press area, so a control put here gets its own touches.
   */
  left?: ReactNode;
  /** In place of the count, where it can be changed. */
  right?: ReactNode;
  /** Below the choice, such as that few are left. */
  warning?: string;
};

/** Some goods in the cart or an order. A press leads to the product. */
export function LineView({line, left, right, warning}: Props) {
  // Of these fields, productId alone is not shown; it goes along to the product page.
  const {productId, productName, productLogo, goodsDesc, goodsNowPrice, count} = line;
  // The count gives way to right only if that is neither null nor undefined. A caller that passes
  // false gets an empty place, not the count.
  return (
    <View style={styles.line}>
      {left}
      <Press
        aria-label={productName}
        onPress={() => void gotoCheck('ProductDetailPage', undefined, {productId})}
        style={styles.picture}
      >
        <Image aria-hidden source={{uri: shopAddress(productLogo)}} style={styles.picture} />
      </Press>
      <View style={styles.texts}>
        <AdaptorText numberOfLines={2} style={styles.name}>
          {productName}
        </AdaptorText>
        <AdaptorText numberOfLines={1} style={styles.note}>
          {goodsDesc}
          {warning && <AdaptorText style={styles.warning}>　{warning}</AdaptorText>}
        </AdaptorText>
        <View style={styles.foot}>
          <Price yuan={goodsNowPrice} />
          {right ?? <AdaptorText style={styles.note}>×{count}</AdaptorText>}
        </View>
      </View>
    </View>
  );
}

/**
 * The picture style sizes both the press area and the image in it, 76 by 76. The texts take the
 * width that is left, so a long name wraps there and is cut after two lines.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 12},
  picture: {width: 76, height: 76, borderRadius: 8, backgroundColor: colours.ground},
  texts: {flex: 1, gap: 2},
  name: {fontSize: type.body, lineHeight: 22, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  warning: {color: colours.red},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 36},
});
