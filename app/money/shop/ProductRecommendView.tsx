/*
 * Offers products that fit the first entry of gaiLiangZhis on a result page. The page's data and
 * the config decide whether there is a zhi to ask for; the effect loads its products into state,
 * and the rows appear once some have arrived. Each row leads to the product's own page.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {askShop, shopAddress} from './askShop.ts';
import {Config} from './Config.ts';

const load = async (zhi: string) => (await askShop('productAction', 'listForChart', {zhi})).products;
/**
 * The reply may hold more products, and a product more tags; what exceeds these two limits is cut
 * off when drawing.
 */
const FEW = 3;
const TAGS = 2;

/** Below the answers, for owners whom a message has led here: things of the shop that suit their chart. */
export const ProductRecommendView = observer(function ProductRecommendView({page}: {page: ResultPageHandler}) {
  const [products, setProducts] = useState<Awaited<ReturnType<typeof load>>>([]);
  const {gaiLiangZhis, unReads} = page.data;
  // Undefined as soon as one condition fails or the list is absent or empty, and then nothing is
  // asked. As it is read inside an observer, a change of observable page data is taken up here.
  const zhi = Config.productRecommend.newsPageEnable && page.isOwner && unReads ? gaiLiangZhis?.[0] : undefined;
  useEffect(() => {
    // A failed request is swallowed, so the section just stays away and the answers above are not
    // disturbed. Products already loaded remain when zhi becomes undefined later, because the
    // effect then sets nothing.
    if (zhi) load(zhi).then(setProducts, () => {});
  }, [zhi]);
  // Has to stay below the hooks, which React needs to run in the same order on every render. While
  // the page is pictured the section is left out even if products are there.
  if (!products.length || page.isPictured) return null;
  return (
    <>
      <View style={styles.head}>
        <SectionHead title="官方推荐" more="去商城" onMore={() => void gotoCheck('ShopHomePage')} />
      </View>
      <Rows>
        {products
          .slice(0, FEW)
          .map(({productId, productName, productLogo, tags, totalSaleNum, lowestNowPriceGoods: {goodsNowPrice}}) => (
            <Row
              key={productId}
              icon={<Image aria-hidden source={{uri: shopAddress(productLogo)}} style={styles.picture} />}
              title={productName}
              note={[...tags.slice(0, TAGS).map(({tagName}) => tagName), `已请走 ${totalSaleNum} 件`].join(' · ')}
              value={<Price yuan={goodsNowPrice} />}
              onPress={() => void gotoCheck('ProductDetailPage', undefined, {productId})}
            />
          ))}
      </Rows>
    </>
  );
});

const styles = StyleSheet.create({
  head: {marginTop: space.margin, marginHorizontal: space.margin + 4},
  picture: {width: 48, height: 48, borderRadius: 8, backgroundColor: colours.ground},
});
