import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {Line} from './records.ts';

type Props = {
  line: Pick<Line, 'productName' | 'productLogo' | 'goodsDesc' | 'goodsNowPrice' | 'count'>;
  left?: ReactNode;
  /** In place of the count, where it can be changed. */
  right?: ReactNode;
};

/** Some goods in the cart or an order. */
export const LineView = ({line: {productName, productLogo, goodsDesc, goodsNowPrice, count}, left, right}: Props) => (
  <View style={styles.line}>
    {left}
    <Image aria-hidden source={{uri: DomainUtil.getImgUrl(productLogo)}} style={styles.picture} />
    <View style={styles.texts}>
      <AdaptorText numberOfLines={1} style={styles.name}>
        {productName}
      </AdaptorText>
      <AdaptorText style={styles.note}>{goodsDesc}</AdaptorText>
      <View style={styles.foot}>
        <Price yuan={goodsNowPrice} />
        {right ?? <AdaptorText style={styles.note}>×{count}</AdaptorText>}
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 12},
  picture: {width: 76, height: 76, borderRadius: 8, backgroundColor: colours.ground},
  texts: {flex: 1, gap: 2},
  name: {fontSize: type.body, color: colours.ink},
  note: {fontSize: type.side, color: colours.soft},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
});
