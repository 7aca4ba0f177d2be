/*
 * Lets the user enter the bank card for withdrawals, check it and save it. `LoadedPage` reads the
 * stored account, or takes an empty one if that fails, and `Content` builds an `AccountForm` from
 * it. The rows, pickers and lines all write through `form.set`, and `save` leads on to the page
 * that shows the account.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field, type FieldProps} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {pickRegion} from '../../ground/kit/RegionSheet.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {router} from '../../ground/shell/router.ts';
import {AccountForm} from './AccountForm.ts';
import {Withdrawable} from './Withdrawable.tsx';
import {type Account, allBank, emptyAccount, storedAccount} from './withdrawal.ts';

/** The page for the card to which the user's money is to be sent. */
export const AccountDataPage = () => (
  <LoadedPage title="提现资料" load={() => storedAccount.read().catch(() => emptyAccount)}>
    {account => <Content stored={account} />}
  </LoadedPage>
);

const Content = observer(function Content({stored}: {stored: Account}) {
  // Made once per mounted page, so drawing again doesn't throw away what has been typed.
  const [form] = useState(() => new AccountForm(stored));
  const {account, lacks} = form;
  // The effect itself does nothing; the function it returns calls `keep` when the page goes away,
  // also if the user leaves without saving. Nothing can wait for it there, hence the `void`.
  useEffect(() => () => void form.keep(), [form]);
  return (
    <Page
      title="提现资料"
      name="提现资料填写页"
      footer={
        <Button sends onPress={() => save(form)}>
          保存，下一步
        </Button>
      }
    >
      <Withdrawable />
      <Rows>
        <Row title="提现方式" value="银行卡（仅支持人民币）" />
        <Lacking among="rows" words={lacks.bankName}>
          <Row title="提现银行" value={account.bankName || '请选择'} onPress={() => pickBank(form)} />
        </Lacking>
        <Lacking among="rows" words={lacks.city}>
          <Row
            title="开户地区"
            value={account.city ? `${account.province} ${account.city}` : '请选择'}
            onPress={() => pickRegion(account, region => form.set(region), true)}
          />
        </Lacking>
      </Rows>
      <Card lines>
        <Line form={form} of="bankAccountName" label="持卡人" placeholder="与银行卡一致" maxLength={40} />
        <Line form={form} of="regBank" label="开户支行" placeholder="如 鼓楼支行" maxLength={80} />
        <Line
          form={form}
          of="bankAccountId"
          label="卡号"
          placeholder="12 到 24 位数字"
          inputMode="numeric"
          maxLength={30}
          error={form.wrongCard}
        />
        <Line form={form} of="phone" label="手机号" placeholder="打款有问题时联系您" inputMode="tel" maxLength={20} />
      </Card>
    </Page>
  );
});

/**
 * `value` and `onChangeText` are left out because `Line` ties them to the form itself; `of` names
 * the key of the account that the line edits.
 */
type LineProps = Omit<FieldProps, 'value' | 'onChangeText'> & {form: AccountForm; of: keyof Account};

const Line = observer(({form, of, ...field}: LineProps) => (
  <Field
    {...field}
    inline
    value={form.account[of]}
    lacks={form.lacks[of]}
    onChangeText={text => form.set({[of]: text})}
  />
));

const pickBank = (form: AccountForm) =>
  pickOption({
    title: '选择提现银行',
    data: allBank.map(({name}) => name),
    value: form.account.bankName,
    onChange: bankName => form.set({bankName}),
  });

/**
 * Each step can end the saving and leave the user on the form: the card check, the question, and
 * the reply of the service.
 */
async function save(form: AccountForm) {
  if (!(await form.checkCard())) return;
  const question = {title: '确认提现账户？', content: '填错会让钱到不了您的卡上，请再核对一遍', action: '确认保存'};
  if (!(await confirm(question))) return;
  const payInfo = await form.save();
  if (!payInfo) return;
  // A message in the reply is shown to the user, who stays here to change the entries.
  if (payInfo.msg) return Toast.show(payInfo.msg);
  await form.keep();
  // Replaces this page instead of stacking on it, so going back doesn't lead to the filled form
  // again.
  router.replace('showAccountData', {payInfo});
}
