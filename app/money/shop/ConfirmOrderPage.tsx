import MapPin from 'lucide-react-native/icons/map-pin';
import {observer} from 'mobx-react-lite';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours} from '../../ground/skins/look.ts';
import {payFor} from '../payments/index.ts';
import {addresses} from './addresses.ts';
import {askShop} from './askShop.ts';
import {cart} from './cart.ts';
import {KeptPage} from './KeptPage.tsx';
import {LineView} from './LineView.tsx';
import {freightOf, type Line, placeOf, totalOf, type Wanted} from './records.ts';

/** What is bought, where it goes, and what it comes to. */
export function ConfirmOrderPage() {
  const {lines = [], replyId, recommendId} = usePageData<'ConfirmOrderPage'>();
  const orderProducts = JSON.stringify(lines);
  if (!lines.length)
    return (
      <Page title="确认订单">
        <EmptyState text="没有选择商品" action="去购物车" onPress={() => router.replace('ShoppingCartPage')} />
      </Page>
    );
  return (
    <KeptPage kept={addresses.kept} title="确认订单" failure="订单没有打开，请检查网络">
      {() => (
        <Loaded
          load={() => load(orderProducts)}
          failure="订单没有打开，请检查网络"
          frame={state => <Page title="确认订单">{state}</Page>}
        >
          {order => <Order {...order} lines={lines} led={{replyId, recommendId}} />}
        </Loaded>
      )}
    </KeptPage>
  );
}

async function load(orderProducts: string) {
  const [items, {shopCouponResult}] = await Promise.all([
    askShop('v2cart', 'getTmpItem', {orderProducts}),
    ask('userCoupon', 'listShopCouponWindowCoupons', {orderProducts}),
  ]);
  return {items, coupons: shopCouponResult.usableUserCoupons.length};
}

type Props = {items: readonly Omit<Line, 'cart_goods_id'>[]; coupons: number; lines: Wanted; led: object};

const Order = observer(function Order({items, coupons, lines, led}: Props) {
  const address = addresses.chosen;
  const freight = freightOf(items);
  const total = totalOf(items) + freight;
  const choose = () =>
    void (address ? gotoCheck('AddressPage', undefined, {picks: true}) : gotoCheck('AddressEditPage'));
  async function pay() {
    if (!address) return choose();
    const [first] = items;
    const orderName = items.length > 1 ? `${first.productName} 等 ${items.length} 种` : first.productName;
    const result = await payFor({
      busType: 'ShopBus',
      payData: {
        orderName,
        subject: orderName,
        body: orderName,
        orderPrice: total,
        money: total,
        orderProducts: JSON.stringify(lines),
        addressId: address.addressId,
        ...led,
      },
    });
    if (result.end === 'paid') {
      void cart.kept.load();
      Toast.show('已下单，发货后会在消息里告诉您');
      router.replace('AllOrderPage');
    } else if (result.orderId) {
      // It stands: a second press here would order the same again.
      if (result.end !== 'open') Toast.show('订单已保留一天，可以稍后支付');
      router.replace('AllOrderPage', {tab: 1});
    }
  }
  return (
    <Page
      title="确认订单"
      footer={<Button onPress={pay}>{address ? `提交订单 ${yuanText(total)}` : '填写收货地址'}</Button>}
    >
      <Rows>
        <Row
          icon={<Sign icon={MapPin} size={22} color={colours.accentStrong} />}
          title={address ? `${address.addressUserName}　${address.addressTel}` : '收货地址'}
          note={address ? placeOf(address) : '您还没有设置收货地址，赶快去设置一个吧！'}
          onPress={choose}
        />
      </Rows>
      <Rows>
        {items.map(item => (
          <LineView key={item.goodsId} line={item} />
        ))}
      </Rows>
      <Rows>
        <Row title="商品金额" value={<Price exact yuan={totalOf(items)} />} />
        <Row title="运费" value={freight ? <Price exact yuan={freight} /> : '包邮'} />
        {coupons > 0 && <Row title="优惠券" value={`${coupons} 张可用，支付时抵扣`} />}
      </Rows>
    </Page>
  );
});
