/*
 * Shows one payment and carries its result to whoever opened the page. Ends come from the pay
 * button and from `Unclear`; both are put into the store before `tell` hears of them, and `goOn`
 * reads them from there. The page goes back at most once, and not while another page lies over it;
 * `useReturn` tries again when the user comes back.
 */
import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type PayPageData, PayPageStore} from './PayPageStore.ts';
import {CouponRow, PayButton, PayWays} from './PayWays.tsx';
import type {PayEnd} from './purchase.ts';
import {Unclear} from './Unclear.tsx';

/** What is bought, what it costs, and the ways to pay it. */
export const PayPage = observer(function PayPage() {
  const data = usePageData<'payPage'>();
  // `PayPageStore` reads `payData` in its constructor, so `Payment` may only be mounted with it.
  // The cast below rests on this check.
  if (!data.payData)
    return (
      <Page title="支付">
        <EmptyState text="没有要支付的内容" action="返回" onPress={() => router.goBack()} />
      </Page>
    );
  return <Payment data={data as PayPageData} />;
});

const Payment = observer(function Payment({data}: {data: PayPageData}) {
  // Made once and kept over renders, since it holds the order number that a second try pays again.
  const [store] = useState(() => new PayPageStore(data));
  useEffect(() => {
    void store.start();
    // Leaving before any end is known counts as cancelled; a payment that is still unclear is
    // reported as 'open'.
    return () => data.onEnd?.(store.end ?? {end: 'cancelled'});
  }, [store, data]);
  const navigation = useContext(NavigationContext);
  const isDone = useRef(false);

  /** The money may come late, while something else lies over this page: then it goes on when the user is back. */
  function goOn() {
    // Read from the store, as `useReturn` calls this without an end.
    const {end} = store;
    // When the money has come back there is nothing left to pay here either.
    const isOver = end?.end === 'paid' || (end?.end === 'failed' && end.isBack);
    // Compared with `false` because there may be no navigation context; then the page counts as
    // being in front.
    if (!isOver || isDone.current || navigation?.isFocused() === false) return;
    // Set before going back, so that a further call can't take a second page away.
    isDone.current = true;
    router.goBack();
    // Comes after going back, so that a page opened by `onSuccess` isn't the one removed.
    if (end.end === 'paid') data.onSuccess?.(end.answer, store.method);
  }
  useReturn(goOn);

  function tell(end: PayEnd) {
    // Without a word they have been led elsewhere, such as to the login.
    if (end.end === 'failed' && end.word) Toast.show(end.word);
    // Called for failures without a word as well, but not for 'cancelled' or 'open'.
    if (end.end === 'failed') data.onError?.(end);
    goOn();
  }
  const pay = async () => tell(await store.pay());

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
        <Row title={String(data.payData.orderName || '订单')} value={store.textOf(store.orderPrice)} />
        {data.goesTo && <Row title="寄往" note={data.goesTo} />}
        {store.takesCoupons && <CouponRow store={store} />}
      </Rows>
      <Unclear store={store} onEnd={tell} />
      <PayWays store={store} />
    </Page>
  );
});

const styles = StyleSheet.create({
  due: {marginTop: 8, fontSize: type.text, color: colours.soft, textAlign: 'center'},
  sum: {alignItems: 'center', marginBottom: 8},
});
