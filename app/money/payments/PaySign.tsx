/*
 * Draws a small square badge for the key of a payment method: a character on its brand's colour if
 * the table has one, otherwise an icon on soft gold.
 */
import Coins from 'lucide-react-native/icons/coins';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {brands, colours, type} from '../../ground/skins/look.ts';
import {COINS} from './purchase.ts';

const signs: Record<string, {text: string; ground: string}> = {
  AppAlipay: {text: '支', ground: brands.alipay},
  AppWxpay: {text: '微', ground: brands.weChat},
};

/** The sign by which people know a way to pay. */
export function PaySign({method}: {method: string}) {
  // Undefined for unlisted keys, whatever the record's type says: `COINS` then gets the coins
  // icon, other keys the bag.
  const sign = signs[method];
  // Hidden from screen readers; the row in `PayWays` already says the method's name.
  return (
    <View aria-hidden style={[styles.sign, {backgroundColor: sign?.ground ?? colours.goldSoft}]}>
      {sign ? (
        <AdaptorText style={styles.text}>{sign.text}</AdaptorText>
      ) : (
        <Sign icon={method === COINS ? Coins : ShoppingBag} size={20} color={colours.gold} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  sign: {width: 32, height: 32, borderRadius: 8, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: type.bar, fontWeight: '600', color: colours.onStrong},
});
