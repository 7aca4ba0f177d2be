/*
 * Draws a product as an upright card, half a row wide, with its picture above the name and a last
 * line for a note and the price. It computes its own width from the screen, so the surroundings
 * have to keep to the same margins. A press opens the product's page unless the caller gives an
 * onPress.
 */
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import type {Product} from './records.ts';
import {TagMark} from './Tags.tsx';

type Props = {
  /**
   * Without tags in the type, records that carry none can be shown too; a caller that has tags
   * picks one and passes it as the note.
   */
  product: Omit<Product, 'tags'>;
  /** Beside the price. */
  note?: string;
  /** In place of opening the product. */
  onPress?(): void;
};

/** A product in two columns. */
export function ProductTile({product, note, onPress}: Props) {
  const {productId, productName, productLogo, isSoldOut, lowestNowPriceGoods} = product;
  // A sold-out product shows no price at all, and goodsPrice is used only for one with
  // goodsIsDiscount set.
  const {goodsIsDiscount, goodsPrice, goodsNowPrice} = lowestNowPriceGoods;
  // Half of the row, also for one that stands there alone.
  const width = (useScreen().width - 3 * space.margin) / 2;
  // The three margins taken off the width are the left one, the right one and the gap between two
  // tiles. With a margin of 12, a screen of 360 gives (360 - 36) / 2 = 162 for each.
  return (
    <Press
      style={[styles.tile, {width}]}
      onPress={onPress ?? (() => void gotoCheck('ProductDetailPage', undefined, {productId}))}
    >
      <Image aria-hidden source={{uri: shopAddress(productLogo)}} style={styles.picture} />
      <View style={styles.texts}>
        <AdaptorText numberOfLines={3} style={styles.name}>
          {productName}
        </AdaptorText>
        <View style={styles.line}>
          {note === undefined ? <View /> : <TagMark name={note} />}
          {isSoldOut ? (
            <AdaptorText style={styles.gone}>已售罄</AdaptorText>
          ) : (
            <Price yuan={goodsNowPrice} was={goodsIsDiscount ? goodsPrice : undefined} size={type.title} />
          )}
        </View>
      </View>
    </Press>
  );
}

/**
 * The last line spreads its two children apart, which is why an empty View stands in for an absent
 * note: a price alone would move to the left. The minimum height keeps that line from shrinking
 * below 26.
 */
const styles = StyleSheet.create({
  tile: {
    alignItems: 'stretch',
    justifyContent: 'flex-start',
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  picture: {width: '100%', aspectRatio: 1, backgroundColor: colours.ground},
  texts: {gap: 4, paddingHorizontal: 12, paddingVertical: 10},
  name: {fontSize: type.text, lineHeight: 22, color: colours.ink},
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    minHeight: 26,
  },
  gone: {fontSize: type.text, color: colours.faint},
});
