/*
 * Sells missing coins in a sheet over the current page and tells the caller how many have arrived.
 * An amount that covers the gap is proposed; the user may change it, and the sheet closes before
 * the payment starts. A cancelled or failed payment brings the sheet back with the same choice,
 * while a dismissed sheet, a paid order or an uncertain result ends the loop. Sums are in tenths
 * of a coin at the border and in whole coins within.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {coinText, yuanText} from '../../ground/kit/money.ts';
import {Segments} from '../../ground/kit/Segments.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {purse} from '../../ground/account/index.ts';
import {COINS, payMethods, purchase, usualMethod, waitForPayment} from '../payments/index.ts';
import {type Amount, Amounts, amountsOf} from './Amounts.tsx';

/**
 * Method and amount travel as one value, because the amounts on offer depend on the method.
 */
type Choice = {method: string; amount: Amount};

/** In yuan. A smaller sum isn't worth an interruption. */
const LEAST = 10;

/** The smallest amount that is enough, in the usual way. */
function choiceFor(missing: number): Choice {
  const method = usualMethod(payMethods({closePayMethodKeys: [COINS]}));
  // Rounded up, so that the gap is covered: 123 tenths need 13 coins, and the first tile of 20 is
  // taken. Beyond the largest tile the sum is proposed as if typed: 6000 tenths become 600, and
  // `written` puts it into the field.
  const coins = Math.ceil(missing / 10);
  return {
    method,
    amount: amountsOf(method).find(amount => amount.coins >= coins) ?? {coins, yuan: coins, written: String(coins)},
  };
}

/**
 * Sells coins without leaving the page; answers how many have come, in tenths as `missing` is. The sheet makes way for the payment,
 * and comes back as it was when that has not been made.
 */
export async function rechargeHere(missing: number) {
  let choice: Choice | undefined = choiceFor(missing);
  // Each round starts from the last choice. Dismissing the sheet gives undefined, which ends the
  // loop with 0.
  while ((choice = await choose(choice, missing))) {
    const {method, amount} = choice;
    const wanted = {orderName: '易币充值', money: amount.coins, orderPrice: amount.coins};
    const end = await waitForPayment(await purchase(method, 'RechargeBus', wanted, 'Recharge'));
    // Back to tenths: 20 coins are answered as 200. It is the amount bought, which may exceed what
    // was missing.
    if (end?.end === 'paid') return amount.coins * 10;
    // No result means that the payment is still unsettled. 0 is answered, so the caller must not
    // count on the coins yet, though they may still come.
    if (!end) {
      Toast.show('支付结果确认中，到账后余额会更新');
      return 0;
    }
    // A cancelled payment gets no message; the sheet simply returns.
    if (end.end !== 'cancelled') Toast.show(end.word || '充值没有成功');
  }
  return 0;
}

/**
 * Resolves once the sheet has closed, with the choice if the button was pressed and undefined
 * otherwise.
 */
async function choose(present: Choice, missing: number) {
  let chosen: Choice | undefined;
  const sheet = showSheet(
    <RechargeSheet
      present={present}
      missing={missing}
      onPay={choice => {
        // Set before closing, so that it is in place when the wait below ends.
        chosen = choice;
        sheet.close();
      }}
    />,
  );
  await sheet.closed;
  return chosen;
}

function RechargeSheet({present, missing, onPay}: {present: Choice; missing: number; onPay(choice: Choice): void}) {
  const [{method, amount}, setChoice] = useState(present);
  const methods = payMethods({closePayMethodKeys: [COINS]});
  // Keeps the amount while both methods share a list, and otherwise takes the first of the new
  // one. Both are set in one update, so no render pairs a method with a foreign amount.
  const change = (to: string) =>
    setChoice({method: to, amount: amountsOf(to) === amountsOf(method) ? amount : amountsOf(to)[0]});
  return (
    <Sheet title="易币不足，请充值" choices flush={false}>
      <View style={styles.line}>
        <AdaptorText style={styles.note}>易币余额：{coinText(purse.coins)}</AdaptorText>
        <AdaptorText style={styles.note}>还差 {coinText(missing)}</AdaptorText>
      </View>
      <Amounts
        method={method}
        amount={amount}
        least={LEAST}
        onChange={changed => setChoice({method, amount: changed})}
      />
      {methods.length > 1 && (
        <View style={styles.line}>
          <AdaptorText style={styles.note}>购买方式</AdaptorText>
          <Segments
            names={methods.map(({name}) => name)}
            chosen={methods.findIndex(({key}) => key === method)}
            onChoose={index => change(methods[index].key)}
          />
        </View>
      )}
      <Button disabled={!method} sends onPress={() => onPay({method, amount})}>
        {amount.coins ? `支付 ${yuanText(amount.yuan)}` : '选择金额'}
      </Button>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
