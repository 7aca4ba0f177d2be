/*
 * Sells coins for money by a chosen payment method, and stays open so that the balance can be seen
 * to change. Method and amount belong together: each method has its list of amounts, and a change
 * of list resets the amount. On opening, the user is loaded and the amount bought last is chosen
 * again where the list has it. Paying first makes sure that there is a purse, then runs the
 * purchase, refreshes the user and reports how it ended.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {purse, touristStore} from '../../ground/account/index.ts';
import {COINS, lastChoice, PaymentConfig, PaySign, payMethods, purchase, usualMethod} from '../payments/index.ts';
import {Amounts, amountsOf} from './Amounts.tsx';

/**
 * The key under which the last amount is kept and looked up; both uses must agree.
 */
const RECHARGE = 'recharge';
const help = {qId: PaymentConfig.reply.payHelpQid, title: '支付帮助'};

/** Coins for money. The page stays open: the balance shows what has arrived. */
export const RechargePage = observer(function RechargePage() {
  const {onClose} = usePageData<'recharge'>();
  // Coins are left out as a method, since they are what is being bought.
  const [methods] = useState(() => payMethods({closePayMethodKeys: [COINS]}));
  const [method, choose] = useState(() => usualMethod(methods));
  // A tile counts as chosen by identity, so the amount must be the very object from the list, not
  // an equal copy.
  const [amount, setAmount] = useState(amountsOf(method)[0]);
  // An effect event, so that it sees the method and amount at the time the stored value arrives.
  // Where the list lacks that number, the present amount stays: 48 is sold in stores but isn't
  // among the other tiles.
  const takeLast = useEffectEvent((last: number) =>
    setAmount(amountsOf(method).find(({coins}) => coins === last) ?? amount),
  );
  const close = useEffectEvent(() => onClose?.());
  // Runs once. On leaving, close calls the latest onClose, not the one from the first render.
  useEffect(() => {
    void touristStore.loadUser();
    void lastChoice.of(RECHARGE).then(coins => coins && takeLast(coins));
    return () => close();
  }, []);

  const isGuest = touristStore.isOpen;

  // amountsOf returns one of two fixed lists, so comparing them by identity tells whether the
  // tiles change. If they don't, a typed amount survives the switch.
  const change = (to: string) => {
    choose(to);
    if (amountsOf(to) !== amountsOf(method)) setAmount(amountsOf(to)[0]);
  };
  const {coins, yuan} = amount;
  const pay = async () => {
    // The coins of somebody without an account need a purse first; why there is none, the request has said.
    const isReady = await touristStore.updateUser().then(
      () => true,
      () => false,
    );
    if (!isReady) return;
    // Kept before the payment, so a cancelled attempt is remembered too.
    lastChoice.keep(RECHARGE, coins);
    // The order is stated in coins even where the price differs: 48 coins from a store cost 68
    // yuan, yet 48 is sent.
    const wanted = {orderName: '易币充值', money: coins, orderPrice: coins, gotoPageName: 'walletPage'};
    const end = await purchase(method, 'RechargeBus', wanted, 'Recharge');
    // A failed refresh is swallowed, so that the result of the payment is still announced.
    await touristStore.updateUser().catch(() => {});
    if (end.end === 'paid') Toast.show(`${coins} 易币已到账`);
    else if (end.end === 'open') Toast.show('支付结果确认中，到账后余额会更新');
    else if (end.end === 'failed') Toast.show(end.word || '充值没有成功');
    else Toast.show('已取消支付');
  };

  return (
    <Page
      title="充值"
      footer={
        <Button disabled={!method} sends onPress={pay}>
          {coins ? `支付 ${yuanText(yuan)}` : '选择金额'}
        </Button>
      }
    >
      <Card style={styles.balance}>
        <AdaptorText style={styles.label}>易币余额</AdaptorText>
        <Price coins={purse.coins} size={type.greeting} />
        {isGuest && <AdaptorText style={styles.label}>登录后，这些易币会转到您的账号</AdaptorText>}
      </Card>
      <Card title="充多少">
        <Amounts method={method} amount={amount} onChange={setAmount} />
      </Card>
      <Rows role="radiogroup" label="支付方式">
        {methods.map(({key, name}) => (
          <Row
            key={key}
            title={name}
            icon={<PaySign method={key} />}
            chosen={key === method}
            onPress={() => change(key)}
          />
        ))}
      </Rows>
      <Rows>
        <Row title="支付遇到问题？" onPress={() => void gotoNamed('usualQuestionDetail', help)} />
      </Rows>
    </Page>
  );
});

const styles = StyleSheet.create({
  balance: {alignItems: 'center', gap: 4},
  label: {fontSize: type.side, color: colours.soft},
});
