/*
 * Takes the sum for a withdrawal to the bank card and sends the request. The text is judged afresh
 * at each render against the purse's withdrawable balance, and the fault goes to the field.
 * Pressing the button asks for confirmation, sends the sum and, once the service has replied,
 * opens the success page.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {coinsOf, yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {router} from '../../ground/shell/router.ts';
import {purse} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {STEP, Withdrawable} from './Withdrawable.tsx';

/** Why this amount can't be paid out. */
function amountFault(text: string, balance: number) {
  // The order matters. Anything but digits is refused first, so 20.5 and 1e3 don't reach Number.
  // An empty text passes that test, counts as 0 and meets the minimum. With a balance of 35, 40 is
  // refused as too much and 15 as too little.
  const amount = text.trim();
  if (/\D/.test(amount)) return '请输入整数金额';
  if (Number(amount) > balance) return '可提现余额不足';
  if (Number(amount) < Config.applyMoney.limitMoney) return `最少提现 ${Config.applyMoney.limitMoney} 元`;
  return Number(amount) % STEP ? `提现金额须为 ${STEP} 的倍数` : undefined;
}

/** How much goes to the bank. */
export const ShowAccountData = observer(function ShowAccountData() {
  // Without payInfo the card's details are left out.
  const {payInfo} = usePageData<'showAccountData'>();
  const [amount, setAmount] = useState('');
  const balance = coinsOf(purse.withdrawable);
  // Shown as an error once something has been typed; `lacks` gets it for an empty field too.
  const fault = amountFault(amount, balance);

  async function request() {
    const question = {title: `提现 ${yuanText(Number(amount))}？`, content: '通过后会打到您的银行卡', action: '提现'};
    if (!(await confirm(question))) return;
    // Trimmed as in amountFault, so what is sent is what was judged.
    const requestAmount = amount.trim();
    const reply = await ask('perCenter', 'saveRequesPayment', {requestAmount}, {busy: true}).catch(() => undefined);
    // On failure the amount stays in the field for another try.
    if (!reply) return;
    // Emptied before moving on, so that coming back from the success page doesn't offer the same
    // sum again.
    setAmount('');
    router.push('applySuccess');
  }

  return (
    <Page
      title="提现"
      name="好币提现页"
      footer={
        <Button sends onPress={request}>
          申请提现
        </Button>
      }
    >
      <Withdrawable />
      {payInfo && (
        <Rows>
          <Row title={payInfo.bankName} note={payInfo.regBank} value={payInfo.bankAccountId} />
          <Row title="持卡人" value={payInfo.bankAccountName} name="value" />
        </Rows>
      )}
      <Card>
        <Field
          label="提现金额（元）"
          value={amount}
          onChangeText={setAmount}
          placeholder={`${Config.applyMoney.limitMoney} 元起，${STEP} 的倍数`}
          inputMode="numeric"
          maxLength={7}
          error={amount ? fault : undefined}
          lacks={fault}
        />
      </Card>
    </Page>
  );
});
