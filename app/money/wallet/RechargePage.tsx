import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LoginContext, loginManager} from '../../people/account/index.ts';
import {COINS, isStore, PaySign, payMethods, purchase} from '../payments/index.ts';

type Amount = {coins: number; yuan: number};

/** One 易币 for each yuan. */
const AMOUNTS: readonly Amount[] = [20, 50, 100, 200, 500].map(coins => ({coins, yuan: coins}));
/** Phones' stores keep a part of what they take, and sell only these. */
const IN_STORES: readonly Amount[] = [
  {coins: 20, yuan: 30},
  {coins: 48, yuan: 68},
  {coins: 98, yuan: 128},
  {coins: 218, yuan: 288},
  {coins: 368, yuan: 488},
  {coins: 768, yuan: 998},
];
const amountsOf = (method: string) => (isStore(method) ? IN_STORES : AMOUNTS);
const MOST = 5000;

/** Coins for money. The page stays open: the balance shows what has arrived. */
export const RechargePage = observer(function RechargePage() {
  const {onClose} = usePageData<'recharge'>();
  const [methods] = useState(() => payMethods({closePayMethodKeys: [COINS]}));
  const [method, choose] = useState(methods[0]?.key ?? '');
  const amounts = amountsOf(method);
  const [{coins, yuan}, setAmount] = useState(amounts[1]);
  const [typed, setTyped] = useState('');
  const close = useEffectEvent(() => onClose?.());
  useEffect(() => {
    void loginManager.manualUpdateUser().catch(() => {});
    return () => close();
  }, []);

  const write = (text: string) => {
    const digits = text.replace(/\D/g, '');
    setTyped(digits);
    const typedAmount = Math.min(Number(digits), MOST);
    setAmount({coins: typedAmount, yuan: typedAmount});
  };
  const pick = (amount: Amount) => {
    setTyped('');
    setAmount(amount);
  };
  const change = (to: string) => {
    choose(to);
    if (amountsOf(to) !== amounts) pick(amountsOf(to)[1]);
  };
  const pay = async () => {
    const words = {orderName: '易币充值', subject: '易币充值', body: '易币充值'};
    const end = await purchase(method, 'RechargeBus', {...words, money: coins, orderPrice: coins}, 'Recharge');
    if (end.end === 'paid') Toast.show(`${coins} 易币已到账`);
    else if (end.end === 'open') Toast.show('支付结果确认中，到账后余额会更新');
    else if (end.end === 'failed') Toast.show(end.word || '充值没有成功');
  };

  return (
    <Page
      title="充值"
      footer={
        <Button disabled={!coins || !method} onPress={pay}>
          {coins ? `支付 ${yuanText(yuan)}` : '选择金额'}
        </Button>
      }
    >
      <Card style={styles.balance}>
        <AdaptorText style={styles.label}>易币余额</AdaptorText>
        <Price coins={LoginContext.getLoginUser().point4 ?? 0} exact size={type.greeting} />
      </Card>
      <Card title="充多少">
        <View role="radiogroup" aria-label="充值金额" style={styles.tiles}>
          {amounts.map(each => {
            const on = !typed && each.coins === coins;
            return (
              <Press
                key={each.coins}
                role="radio"
                aria-checked={on}
                style={[styles.tile, on && {borderColor: colours.accentStrong, backgroundColor: colours.accentSoft}]}
                onPress={() => pick(each)}
              >
                <AdaptorText style={styles.coins}>{each.coins} 易币</AdaptorText>
                <AdaptorText style={styles.yuan}>{yuanText(each.yuan)}</AdaptorText>
              </Press>
            );
          })}
          {!isStore(method) && (
            <View style={styles.other}>
              <Field
                value={typed}
                onChangeText={write}
                placeholder="其他金额"
                inputMode="numeric"
                maxLength={4}
                error={Number(typed) > MOST ? `一次最多 ${MOST} 易币` : undefined}
              />
            </View>
          )}
        </View>
      </Card>
      <Rows>
        {methods.map(({key, name}) => (
          <Row
            key={key}
            title={name}
            icon={<PaySign method={key} />}
            right={<CheckMark checked={key === method} />}
            onPress={() => change(key)}
          />
        ))}
      </Rows>
    </Page>
  );
});

const styles = StyleSheet.create({
  balance: {alignItems: 'center', gap: 4},
  label: {fontSize: type.side, color: colours.soft},
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  tile: {
    flexGrow: 1,
    flexBasis: '30%',
    alignItems: 'center',
    paddingVertical: 12,
    borderRadius: space.radius,
    borderWidth: 1.5,
    borderColor: colours.hairline,
  },
  other: {flexGrow: 1, flexBasis: '30%', justifyContent: 'center'},
  coins: {fontSize: type.body, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  yuan: {fontSize: type.side, color: colours.soft, fontVariant: ['tabular-nums']},
});
