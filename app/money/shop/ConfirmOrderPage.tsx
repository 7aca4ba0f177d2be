import {useState} from 'react';
import {BottomListPicker} from '../../ground/kit/BottomListPicker.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {payFor} from '../payments/index.ts';
import {LineView} from './LineView.tsx';
import {type Address, freightOf, type Line, SHOP_CHANGED, totalOf} from './records.ts';
import {useShopChanges} from './useShopChanges.ts';

type Wanted = readonly Pick<Line, 'goodsId' | 'count'>[];

const load = async (lines: Wanted) => {
  const orderProducts = JSON.stringify(lines);
  const [items, addresses] = await Promise.all([
    ask('v2cart', 'getTmpItem', {orderProducts}),
    ask('v2address', 'list'),
  ]);
  return {items: items.data, addresses: addresses.data};
};

/** What is bought, where it goes, and what it comes to. */
export function ConfirmOrderPage() {
  const {lines = [], replyId} = usePageData<'ConfirmOrderPage'>();
  const changes = useShopChanges();
  return (
    <LoadedPage key={changes} load={() => load(lines)} failure="订单没有打开，请检查网络" title="确认订单">
      {order => <Order {...order} lines={lines} replyId={replyId} />}
    </LoadedPage>
  );
}

type Props = Awaited<ReturnType<typeof load>> & {lines: Wanted; replyId?: number};

const placeOf = ({province, city, street}: Address) => `${province} ${city} ${street}`;

function Order({items, addresses, lines, replyId}: Props) {
  const [address, choose] = useState<Address | undefined>(addresses[0]);
  const freight = freightOf(items);
  const total = totalOf(items) + freight;
  const newAddress = () => void gotoCheck('AddressEditPage');
  const pick = () => {
    if (!addresses.length) return newAddress();
    BottomListPicker.show({
      title: '收货地址',
      data: [...addresses.map(each => ({text: placeOf(each), address: each})), {text: '新增地址', address: undefined}],
      activeIndex: address ? addresses.indexOf(address) : -1,
      onPicker: ({address: picked}) => (picked ? choose(picked) : newAddress()),
    });
  };
  async function pay() {
    if (!address) return newAddress();
    const [first] = items;
    const orderName = items.length > 1 ? `${first.productName} 等 ${items.length} 件` : first.productName;
    const {end} = await payFor({
      busType: 'ShopBus',
      payData: {
        orderName,
        subject: orderName,
        body: orderName,
        orderPrice: total,
        money: total,
        orderProducts: JSON.stringify(lines),
        addressId: address.addressId,
        replyId,
      },
    });
    if (end !== 'paid') return;
    emitter.emit(SHOP_CHANGED);
    Toast.show('已下单，发货后会在消息里告诉您');
    router.replace('AllOrderPage');
  }
  return (
    <Page
      title="确认订单"
      footer={<Button onPress={pay}>{address ? `提交订单 ${yuanText(total)}` : '填写收货地址'}</Button>}
    >
      <Rows>
        <Row
          title={address ? `${address.addressUserName} ${address.addressTel}` : '收货地址'}
          note={address ? placeOf(address) : '还没有填写'}
          onPress={pick}
        />
      </Rows>
      <Rows>
        {items.map(item => (
          <LineView key={item.goodsId} line={item} />
        ))}
      </Rows>
      <Rows>
        <Row title="商品" value={<Price yuan={totalOf(items)} />} />
        <Row title="运费" value={freight ? <Price yuan={freight} /> : '包邮'} />
      </Rows>
    </Page>
  );
}
