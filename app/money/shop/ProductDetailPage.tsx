import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import {useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Stepper} from '../../ground/kit/Stepper.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {SHOP_CHANGED} from './records.ts';

type Detail = Reply<'productAction', 'detail'>['data']['product'];

/** One product. What is chosen here is what goes into the cart. */
export function ProductDetailPage() {
  const {productId = 0, replyId} = usePageData<'ProductDetailPage'>();
  return (
    <LoadedPage
      key={productId}
      load={async () => (await ask('productAction', 'detail', {productId: Number(productId)})).data.product}
      failure="商品没有打开，可能已下架"
      title="商品"
    >
      {product => <Detail {...product} replyId={replyId} />}
    </LoadedPage>
  );
}

function Detail({replyId, ...product}: Detail & {replyId?: number}) {
  const {productName, productLogo, productFreight, productDesc, totalSaleNum, goodsList} = product;
  const [chosen, choose] = useState(() =>
    Math.max(
      0,
      goodsList.findIndex(({useCount}) => useCount > 0),
    ),
  );
  const [count, setCount] = useState(1);
  const goods = goodsList[chosen];
  const {goodsId, goodsPrice, goodsNowPrice, useCount} = goods;
  const add = async () => {
    const asked = {goodsId, quantity: count};
    const options = {busy: true, reason: '登录后加入购物车'};
    if (!(await ask('v2cart', 'addToCart', asked, options).catch(() => undefined))) return;
    emitter.emit(SHOP_CHANGED);
    Toast.show('已加入购物车', {text: '去看看', onPress: () => void gotoCheck('ShoppingCartPage')});
  };
  const buy = () => void gotoCheck('ConfirmOrderPage', undefined, {lines: [{goodsId, count}], replyId});
  return (
    <Page
      title="商品"
      footer={
        <Buttons>
          <Tile icon={ShoppingCart} label="购物车" onPress={() => void gotoCheck('ShoppingCartPage')} />
          <Button kind="soft" disabled={!useCount} onPress={add}>
            加入购物车
          </Button>
          <Button disabled={!useCount} onPress={buy}>
            {useCount ? '立即购买' : '已售罄'}
          </Button>
        </Buttons>
      }
    >
      <Image aria-hidden source={{uri: DomainUtil.getImgUrl(productLogo)}} style={styles.picture} />
      <Card>
        <Price yuan={goodsNowPrice} was={goodsNowPrice < goodsPrice ? goodsPrice : undefined} size={type.greeting} />
        <AdaptorText role="heading" style={styles.name}>
          {productName}
        </AdaptorText>
        <AdaptorText style={styles.note}>
          {productFreight ? `运费 ${yuanText(productFreight)}` : '包邮'} · 已售 {totalSaleNum}
        </AdaptorText>
      </Card>
      <Card title="规格">
        <Chips
          names={goodsList.map(({goodDesc, useCount: left}) => (left ? goodDesc : `${goodDesc}（售罄）`))}
          chosen={chosen}
          onChoose={index => {
            choose(index);
            setCount(1);
          }}
        />
        <View style={styles.count}>
          <AdaptorText style={styles.note}>
            数量{useCount < 10 && useCount > 0 ? `（只剩 ${useCount} 件）` : ''}
          </AdaptorText>
          <Stepper value={count} most={Math.max(1, useCount)} onChange={setCount} />
        </View>
      </Card>
      <Card title="详情">
        <AdaptorText style={styles.desc}>{productDesc}</AdaptorText>
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({
  picture: {width: '100%', aspectRatio: 1.2, backgroundColor: colours.card},
  name: {marginTop: 6, fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 22, color: colours.soft},
  count: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 16},
  desc: {fontSize: type.text, lineHeight: 26, color: colours.ink},
});
