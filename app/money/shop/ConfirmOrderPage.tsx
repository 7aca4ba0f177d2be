/*
 * Turns the chosen cart lines into an order and has it paid. The lines are first sent to the
 * service, which returns the items with their present price and stock, and Order shows those
 * together with address, freight and ways to pay. A PayPageStore carries the payment, and each of
 * its ends goes through tell, which decides whether to stay, to load again or to leave for the
 * orders. A refusal without an order mounts everything anew, so a new store is made from new
 * prices.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {
  COINS,
  CouponRow,
  type PayData,
  PayButton,
  type PayEnd,
  PayPageStore,
  PayWays,
  Unclear,
} from '../payments/index.ts';
import {addresses} from './addresses.ts';
import {askShop} from './askShop.ts';
import {cart} from './cart.ts';
import {KeptPage} from './KeptPage.tsx';
import {LineView} from './LineView.tsx';
import {freightOf, type Line, placeOf, totalOf} from './records.ts';

/** What is bought, where it goes, and what it comes to. */
export function ConfirmOrderPage() {
  const {lines = [], replyId, recommendId} = usePageData<'ConfirmOrderPage'>();
  // The same string is used to fetch the items and to pay, so both speak of the same lines.
  const orderProducts = JSON.stringify(lines);
  // Serves as the key of Loaded: going from 0 to 1 mounts it again, which repeats the request and
  // replaces Order with its payment store.
  const [look, setLook] = useState(0);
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
          key={look}
          load={() => askShop('v2cart', 'getTmpItem', {orderProducts})}
          failure="订单没有打开，请检查网络"
          frame={state => <Page title="确认订单">{state}</Page>}
        >
          {items => (
            <Order items={items} payData={{orderProducts, replyId, recommendId}} onRefused={() => setLook(look + 1)} />
          )}
        </Loaded>
      )}
    </KeptPage>
  );
}

/** A buyer who has paid in one way once will do so again. */
let usualWay: string | undefined;

type Props = {
  items: readonly Omit<Line, 'cart_goods_id'>[];
  payData: PayData;
  /** Another price, or nothing left of something: what is shown holds no more. */
  onRefused(): void;
};

/**
 * Holds one payment attempt for the items it was mounted with; other prices need a new mount.
 */
const Order = observer(function Order({items, payData, onRefused}: Props) {
  const address = addresses.chosen;
  const freight = freightOf(items);
  // Made once. Name and price are computed from the items at that moment and laid over the page's
  // data.
  const [payment] = useState(() => new PayPageStore({busType: 'ShopBus', payData: {...payData, ...namedAs(items)}}));
  useEffect(() => {
    // If coins were used last but 20 are missing now, they aren't chosen again and the coupons are
    // loaded instead. The same happens when there is no usual way yet.
    const isShort = usualWay === COINS && payment.missingCoins > 0;
    void (usualWay && !isShort ? payment.choose(usualWay) : payment.loadCoupons());
  }, [payment]);
  // With an address the list opens for picking; without one, the form for a new address does.
  const choose = () =>
    void (address ? gotoCheck('AddressPage', undefined, {picks: true}) : gotoCheck('AddressEditPage'));

  async function pay() {
    // Remembered before the end is known, so a cancelled attempt counts too.
    usualWay = payment.method;
    // The address is there, since the pay button is shown only when there is one.
    tell(await payment.pay({addressId: address!.addressId}));
  }
  // Called after a press on the pay button and also by Unclear, so both follow the same path.
  function tell(result: PayEnd) {
    if (result.end === 'paid') {
      // Not awaited: leaving the page needn't wait for the cart. Replacing the page keeps a way
      // back to a paid order's form from staying open.
      void cart.kept.load();
      Toast.show('支付成功，发货后会在消息里告诉您');
      return router.replace('AllOrderPage');
    }
    const {end, word, orderId, isBack} = result;
    if (word && end === 'failed') Toast.show(word);
    // The payment has no result yet, so the page stays as it is.
    if (end === 'open') return;
    // No order was made. A failure loads prices and stock again, while a cancelled payment leaves
    // the page ready for another try.
    if (!orderId) return end === 'failed' ? onRefused() : undefined;
    // A returned payment stands in the order.
    if (isBack) return router.replace('AllOrderPage');
    // It stands: a second press here would order the same again.
    if (end === 'cancelled') Toast.show('订单已保留一天，可以稍后支付');
    // Tab 1 is 待付款, where the order can still be paid.
    router.replace('AllOrderPage', {tab: 1});
  }
  // Short stock comes before a missing address, as an address wouldn't help there. Paying is
  // offered when neither stands in the way.
  const mainButton = items.some(lackOf) ? (
    <Button onPress={() => router.goBack()}>库存不足，返回修改</Button>
  ) : address ? (
    <PayButton store={payment} pay={pay} />
  ) : (
    <Button onPress={choose}>填写收货地址</Button>
  );
  return (
    <Page title="确认订单" footer={mainButton}>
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
          <LineView key={item.goodsId} line={item} warning={lackOf(item)} />
        ))}
      </Rows>
      <Rows>
        <Row title="商品金额" value={<Price exact yuan={totalOf(items)} />} />
        <Row title="运费" value={freight ? <Price exact yuan={freight} /> : '包邮'} />
        {payment.takesCoupons && <CouponRow store={payment} />}
        <Row
          title="合计"
          value={
            payment.isCoins ? (
              <Price coins={tenthsOf(payment.price)} size={type.title} />
            ) : (
              <Price exact yuan={payment.price} size={type.title} />
            )
          }
        />
      </Rows>
      <Unclear store={payment} onEnd={tell} />
      <PayWays store={payment} />
    </Page>
  );
});

/** Others may have been quicker. */
function lackOf({goodsStock, count}: Props['items'][number]) {
  // With 3 in stock, a count of 5 gives 只剩 3 件 and a count of 3 gives undefined. The text is both
  // the warning on the line and the sign that blocks paying.
  if (goodsStock >= count) return undefined;
  return goodsStock ? `只剩 ${goodsStock} 件` : '已售罄';
}

/** The name on bills and for payment services. */
function namedAs(items: Props['items']) {
  // Needs at least one item; taking productName from an empty list would throw.
  const [{productName}] = items;
  // Counts lines, not pieces: three lines starting with 茶杯 become 茶杯 等 3 种, whatever their counts.
  const orderName = items.length > 1 ? `${productName} 等 ${items.length} 种` : productName;
  // The price includes freight: goods for 80 and freight of 10 give 90.
  return {orderName, orderPrice: totalOf(items) + freightOf(items), gotoPageName: 'AllOrderPage'};
}
