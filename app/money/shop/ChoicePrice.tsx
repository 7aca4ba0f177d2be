/*
 * Shows what a choice costs, and renders again as the choice changes, since it is an observer. One
 * price appears when a product is settled or when the lowest and highest are equal; otherwise both
 * ends of the span appear.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {Choice} from './Choice.ts';

/** The price of the chosen thing; before that, the span of prices. */
export const ChoicePrice = observer(function ChoicePrice({choice}: {choice: Choice}) {
  const {goods, prices} = choice;
  const [low, high] = prices;
  if (goods || low === high) {
    // Without goods both values fall back to low, so no former price is shown. With goods at 30
    // that used to cost 45, was is 45; at 45 and 45 it is undefined.
    const {goodsNowPrice = low, goodsPrice = low} = goods ?? {};
    return (
      <Price yuan={goodsNowPrice} was={goodsNowPrice < goodsPrice ? goodsPrice : undefined} size={type.greeting} />
    );
  }
  return (
    <View style={styles.range}>
      <Price yuan={low} size={type.greeting} />
      <AdaptorText style={styles.to}>–</AdaptorText>
      <Price yuan={high} size={type.greeting} />
    </View>
  );
});

const styles = StyleSheet.create({
  range: {flexDirection: 'row', alignItems: 'baseline', gap: 4},
  to: {fontSize: type.title, color: colours.soft},
});
