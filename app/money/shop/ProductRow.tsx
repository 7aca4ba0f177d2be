/*
 * Draws a product as a wide card: the picture on the left, then the name, at most two tags, and
 * the price or a sold-out mark. The card and the name in it open the same product page, the name
 * doing so as a link with an enlarged reach.
 */
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {PressArea} from '../../ground/kit/PressArea.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import type {Product} from './records.ts';
import {Tags} from './Tags.tsx';

/** The tags begin right below the name. */
const AROUND = {top: 22, right: 0, bottom: 0, left: 0};

/** A product in a line of its own, with room for its whole name. */
export function ProductRow({product}: {product: Product}) {
  const {productId, productName, productLogo, tags, isSoldOut, lowestNowPriceGoods} = product;
  // The former price is handed on only when goodsIsDiscount is set: 100 and 80 with the flag give
  // yuan 80 and was 100, without it yuan 80 alone.
  const {goodsIsDiscount, goodsPrice, goodsNowPrice} = lowestNowPriceGoods;
  // Shared by the card and the link inside it, so that both ways in always lead to the same place.
  const open = () => void gotoCheck('ProductDetailPage', undefined, {productId});
  return (
    <PressArea style={styles.row} onPress={open}>
      <Image aria-hidden source={{uri: shopAddress(productLogo)}} style={styles.picture} />
      <View style={styles.texts}>
        <Press role="link" reach={AROUND} onPress={open}>
          <AdaptorText numberOfLines={2} style={styles.name}>
            {productName}
          </AdaptorText>
        </Press>
        <Tags tags={tags.slice(0, 2)} />
        {isSoldOut ? (
          <AdaptorText style={styles.gone}>已售罄</AdaptorText>
        ) : (
          <Price yuan={goodsNowPrice} was={goodsIsDiscount ? goodsPrice : undefined} size={type.title} />
        )}
      </View>
    </PressArea>
  );
}

/**
 * Each row brings its distance above and none below, so two neighbours are one margin apart and
 * not two. Hiding the overflow cuts the square picture to the card's rounded corners, and flex: 1
 * on the texts makes long names wrap in the width that the picture leaves.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 12,
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  picture: {width: 120, height: 120, backgroundColor: colours.ground},
  texts: {flex: 1, gap: 6, paddingRight: 12},
  name: {fontSize: type.body, lineHeight: 22, color: colours.ink},
  gone: {fontSize: type.text, color: colours.faint},
});
