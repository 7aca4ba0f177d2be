import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {coinFigure, coinText, tenthsOf} from '../../ground/kit/money.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {enoughCoins} from '../../ground/account/index.ts';
import {chooseCoupon} from '../coupons/index.ts';
import {PayManager} from './PayManager.ts';
import type {PayPageStore} from './PayPageStore.ts';
import {PaySign} from './PaySign.tsx';
import {COINS} from './purchase.ts';

type Props = {store: PayPageStore};

/** Pays, or leads who has too few coins to more of them. */
export const PayButton = observer(function PayButton({store, pay}: Props & {pay(): Promise<void>}) {
  const {isCoins, missingCoins, method, price} = store;
  const isShort = isCoins && missingCoins > 0;
  return (
    <Button disabled={!method} busy={store.isReckoning} onPress={isShort ? () => enoughCoins(tenthsOf(price)) : pay}>
      {isShort ? `还差 ${coinText(tenthsOf(missingCoins))}，去充值` : `支付 ${store.textOf()}`}
    </Button>
  );
});

/** The ways to pay, of which one is chosen. */
export const PayWays = observer(({store}: Props) =>
  store.methods.length && store.orderPrice ? (
    <Card title="支付方式">
      <PayMethods store={store} />
    </Card>
  ) : null,
);

/** The same for a sheet, which is a card already. */
export const PayMethods = observer(({store}: Props) => (
  <View role="radiogroup" aria-label={readable('支付方式', true)}>
    {store.methods.map(({key, name}, index) => (
      <View key={key} style={styles.method}>
        {index > 0 && <Hairline />}
        <Method store={store} name={name} method={key} />
      </View>
    ))}
  </View>
));

/** The coupon that lowers the price, and the way to another one. */
export const CouponRow = observer(function CouponRow({store}: Props) {
  const {coupons: usable, others, coupon: chosen, amountOff, payment} = store;
  if (!store.lowersPrice) return <Row title="优惠券" value="当前支付方式不支持" />;
  if (!usable.length && !others.length) return <Row title="优惠券" value="没有可用的优惠券" />;
  const choose = () => chooseCoupon({payment, usable, others, chosen, onChoose: coupon => store.setCoupon(coupon)});
  const count = usable.length ? `${usable.length} 张可用` : '没有可用的优惠券';
  const value = chosen ? `−${store.textOf(amountOff)}` : count;
  return <Row title="优惠券" note={chosen?.coupon.name} value={value} onPress={choose} />;
});

/** Coins can be chosen if there are enough of them; if not, the way to more. */
const Method = observer(function Method({store, name, method}: Props & {name: string; method: string}) {
  const isCoins = method === COINS;
  const balance = PayManager.getBalance();
  const isChosen = store.method === method;
  // A coupon for coins, which is looked for once they are chosen, may make them enough.
  const isShort = isCoins && (isChosen ? store.missingCoins > 0 : !store.takesCoupons && balance < store.orderPrice);
  const choose = async () => {
    if (!isShort || (await enoughCoins(tenthsOf(isChosen ? store.price : store.orderPrice))))
      await store.choose(method);
  };
  const missing = isChosen ? store.missingCoins : Math.round((store.orderPrice - balance) * 10) / 10;
  const notes = [
    !isChosen && store.cheaperInCoins !== undefined && `用券只需 ${store.cheaperInCoins}`,
    `余额 ${coinFigure(tenthsOf(balance))}${isShort ? `，还差 ${coinFigure(tenthsOf(missing))}` : ''}`,
  ];
  const note = isCoins ? notes.filter(Boolean).join(' · ') : undefined;
  return (
    <Row
      title={name}
      note={note}
      icon={<PaySign method={method} />}
      chosen={isShort ? undefined : isChosen}
      right={isShort && <AdaptorText style={[styles.more, {color: colours.accentStrong}]}>充值</AdaptorText>}
      onPress={() => void choose()}
    />
  );
});

const styles = StyleSheet.create({
  // The rows bring the card's own padding.
  method: {marginHorizontal: -16},
  more: {fontSize: type.body},
});
