import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Hairline, Rows} from '../../ground/kit/Card.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {chooseCoupon} from '../coupons/index.ts';
import {enoughCoins} from '../wallet/index.ts';
import {PayManager} from './PayManager.ts';
import {type PayPageData, PayPageStore} from './PayPageStore.ts';
import {PaySign} from './PaySign.tsx';
import {COINS} from './purchase.ts';

/** What is bought, what it costs, and the ways to pay it. */
export const PayPage = observer(function PayPage() {
  const data = usePageData<'payPage'>();
  if (!data.payData)
    return (
      <Page title="支付">
        <EmptyState text="没有要支付的内容" action="返回" onPress={() => router.goBack()} />
      </Page>
    );
  return <Payment data={data as PayPageData} />;
});

const Payment = observer(function Payment({data}: {data: PayPageData}) {
  const [store] = useState(() => new PayPageStore(data));
  useEffect(() => {
    void store.loadCoupons();
    return () => data.onEnd?.(store.end ?? {end: 'cancelled'});
  }, [store, data]);

  async function pay() {
    const end = await store.pay();
    if (end.end === 'paid') {
      router.goBack();
      data.onSuccess?.(end.answer, store.method);
    } else {
      if (end.end === 'open') Toast.show('支付结果确认中，请稍后在订单中查看');
      // Without a word they have been led elsewhere, such as to the login.
      else if (end.end === 'failed' && end.word) Toast.show(end.word);
      if (end.end === 'failed') data.onError?.(end);
    }
  }

  const {isCoins, missingCoins, methods} = store;
  const isShort = isCoins && missingCoins > 0;
  const recharge = () => enoughCoins(tenthsOf(store.price));
  return (
    <Page
      title="支付"
      name="支付页"
      footer={
        <Button disabled={!store.method} onPress={isShort ? recharge : pay}>
          {isShort ? `还差 ${coinText(tenthsOf(missingCoins))}，去充值` : `支付 ${store.textOf()}`}
        </Button>
      }
    >
      <Card>
        <AdaptorText style={styles.due}>应付</AdaptorText>
        <View style={styles.sum}>
          {isCoins ? (
            <Price coins={tenthsOf(store.price)} size={type.greeting} />
          ) : (
            <Price yuan={store.price} exact size={type.greeting} />
          )}
        </View>
      </Card>
      <Rows>
        <Row
          title={String(data.payData.orderName || data.payData.subject || '订单')}
          value={store.textOf(store.orderPrice)}
        />
        {store.takesCoupons && <CouponRow store={store} />}
      </Rows>
      {methods.length > 0 && store.orderPrice > 0 && (
        <Card title="支付方式">
          <View role="radiogroup" aria-label="支付方式">
            {methods.map(({key, name}, index) => (
              <View key={key} style={styles.method}>
                {index > 0 && <Hairline />}
                <Method store={store} name={name} method={key} />
              </View>
            ))}
          </View>
        </Card>
      )}
    </Page>
  );
});

const CouponRow = observer(function CouponRow({store}: {store: PayPageStore}) {
  const {coupons: usable, others, coupon: chosen, amountOff, payment} = store;
  if (!store.lowersPrice) return <Row title="优惠券" value="当前支付方式不支持" />;
  if (!usable.length && !others.length) return <Row title="优惠券" value="没有可用的优惠券" />;
  const choose = () => chooseCoupon({payment, usable, others, chosen, onChoose: coupon => store.setCoupon(coupon)});
  const count = usable.length ? `${usable.length} 张可用` : '没有可用的优惠券';
  const value = chosen ? `−${store.textOf(amountOff)}` : count;
  return <Row title="优惠券" note={chosen?.coupon.name} value={value} onPress={choose} />;
});

/** Coins can be chosen where there are enough of them; where not, the way to more. */
const Method = observer(function Method({store, name, method}: {store: PayPageStore; name: string; method: string}) {
  const isCoins = method === COINS;
  const balance = PayManager.getBalance();
  const isChosen = store.method === method;
  // A coupon for coins, which is looked for once they are chosen, may make them enough.
  const isShort = isCoins && (isChosen ? store.missingCoins > 0 : !store.takesCoupons && balance < store.orderPrice);
  const choose = async () => {
    if (!isShort || (await enoughCoins(tenthsOf(isChosen ? store.price : store.orderPrice))))
      await store.choose(method);
  };
  const note = isCoins
    ? `余额 ${balance}${isShort ? `，还差 ${isChosen ? store.missingCoins : Math.round((store.orderPrice - balance) * 10) / 10}` : ''}`
    : undefined;
  return (
    <Row
      title={name}
      note={note}
      icon={<PaySign method={method} />}
      right={
        isShort ? (
          <AdaptorText style={[styles.more, {color: colours.accentStrong}]}>充值</AdaptorText>
        ) : (
          <CheckMark checked={isChosen} />
        )
      }
      onPress={() => void choose()}
    />
  );
});

const styles = StyleSheet.create({
  due: {marginTop: 8, fontSize: type.text, color: colours.soft, textAlign: 'center'},
  sum: {alignItems: 'center', marginBottom: 8},
  // The rows bring the card's own padding.
  method: {marginHorizontal: -16},
  more: {fontSize: type.body},
});
