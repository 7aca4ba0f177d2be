import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type PayPageData, PayPageStore} from './PayPageStore.ts';
import {CouponRow, PayButton, PayWays} from './PayWays.tsx';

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
    void store.start();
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

  return (
    <Page title="支付" name="支付页" footer={<PayButton store={store} pay={pay} />}>
      <Card>
        <AdaptorText style={styles.due}>应付</AdaptorText>
        <View style={styles.sum}>
          {store.isCoins ? (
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
        {data.goesTo && <Row title="寄往" note={data.goesTo} />}
        {store.takesCoupons && <CouponRow store={store} />}
      </Rows>
      <PayWays store={store} />
    </Page>
  );
});

const styles = StyleSheet.create({
  due: {marginTop: 8, fontSize: type.text, color: colours.soft, textAlign: 'center'},
  sum: {alignItems: 'center', marginBottom: 8},
});
