/*
 * Shows what the asker can do about the matter: a card with the advice and each way, then a row
 * for each way that has a product, leading to its page in the shop. An empty `change` hides all of
 * it, the products included.
 */
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {Written} from './Written.ts';

/**
 * Taken from the list's element, so it follows `Written` when that changes.
 */
type Improvement = Written['improves'][number];

/** The asker's ways to do something about it. They are left out where nobody can change it. */
export const Improvements = ({report: {change, improves}}: {report: Written}) =>
  change !== '' && (
    <>
      <Card title="怎么改变">
        <View style={styles.list}>
          <AdaptorText style={styles.text}>{change}</AdaptorText>
          {improves.map(improvement => (
            <Way key={improvement.title} {...improvement} />
          ))}
        </View>
      </Card>
      {improves.map(({product}) => product && <Product key={product.productId} {...product} />)}
    </>
  );

/**
 * Place and time are left out only when undefined; an empty string would still print its label.
 */
const Way = ({title, reason, location, useTime}: Improvement) => (
  <View>
    <AdaptorText style={styles.title}>{title}</AdaptorText>
    <AdaptorText style={styles.text}>{reason}。</AdaptorText>
    {location !== undefined && <AdaptorText style={styles.text}>放在：{location}</AdaptorText>}
    {useTime !== undefined && <AdaptorText style={styles.text}>时间：{useTime}</AdaptorText>}
  </View>
);

/**
 * A way may come without a product, so the caller checks for one first. `productId` is also the
 * key there, so two ways with the same product would clash.
 */
const Product = ({productId, productName, productLogo, lowestNowPriceGoods}: NonNullable<Improvement['product']>) => (
  <Rows>
    <Row
      icon={<Image source={{uri: DomainUtil.getImgUrl(productLogo)}} style={styles.picture} />}
      title={productName}
      note="商城里有，手边有别的也一样"
      value={`¥${lowestNowPriceGoods.goodsNowPrice}`}
      onPress={() => void gotoCheck('ProductDetailPage', undefined, {productId})}
    />
  </Rows>
);

const styles = StyleSheet.create({
  list: {gap: 14},
  title: {fontSize: type.text, lineHeight: 24, fontWeight: '600', color: colours.ink},
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  picture: {width: 44, height: 44, borderRadius: 8},
});
