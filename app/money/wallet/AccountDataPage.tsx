import {useEffect, useEffectEvent, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {pickRegion} from '../../ground/kit/RegionSheet.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {router} from '../../ground/shell/router.ts';
import {Withdrawable} from './Withdrawable.tsx';
import {type Account, allBank, emptyAccount, faultsOf, storedAccount} from './withdrawal.ts';

/** The page for the card to which the user's money is to be sent. */
export const AccountDataPage = () => (
  <LoadedPage title="提现资料" load={() => storedAccount.read().catch(() => emptyAccount)}>
    {account => <Form stored={account} />}
  </LoadedPage>
);

function Form({stored}: {stored: Account}) {
  const [account, setAccount] = useState(stored);
  /** What the service says of the card. */
  const [wrongCard, setWrongCard] = useState<string>();
  const lacks = faultsOf(account, '');
  const set = (changed: Partial<Account>) => {
    // A sheet tells its choice when it has gone, and somebody may write by then.
    setAccount(present => ({...present, ...changed}));
    setWrongCard(undefined);
  };

  // A user who looks for a number elsewhere finds the rest as they left it.
  const leave = useEffectEvent(() => void storedAccount.keep(account).catch(() => {}));
  useEffect(() => () => leave(), []);

  async function save() {
    const {bankAccountId: cardNo} = account;
    const looked = await ask('perCenter', 'validateAndCacheCardInfo', {cardNo}, {busy: true}).catch(() => undefined);
    if (!looked) return;
    const wrong = faultsOf(account, looked.bank).bankAccountId;
    setWrongCard(wrong);
    if (wrong) return;
    const question = {title: '确认提现账户？', content: '填错会让钱到不了您的卡上，请再核对一遍', action: '确认保存'};
    if (!(await confirm(question))) return;
    const reply = await ask('perCenter', 'saveAccount', account, {busy: true}).catch(() => undefined);
    if (!reply) return;
    const {payInfo} = reply;
    if (payInfo.msg) return Toast.show(payInfo.msg);
    await storedAccount.keep(account).catch(() => {});
    router.replace('showAccountData', {payInfo});
  }

  const pickBank = () =>
    pickOption({
      title: '选择提现银行',
      data: allBank.map(({name}) => name),
      value: account.bankName,
      onChange: bankName => set({bankName}),
    });
  const field = (name: keyof Account, label: string, more: object = {}) => (
    <Field
      inline
      label={label}
      value={account[name]}
      error={name === 'bankAccountId' ? wrongCard : undefined}
      lacks={lacks[name]}
      onChangeText={text => set({[name]: text})}
      {...more}
    />
  );
  return (
    <Page
      title="提现资料"
      name="提现资料填写页"
      footer={
        <Button sends onPress={save}>
          保存，下一步
        </Button>
      }
    >
      <Withdrawable />
      <Rows>
        <Row title="提现方式" value="银行卡（仅支持人民币）" />
        <Lacking among="rows" words={lacks.bankName}>
          <Row title="提现银行" value={account.bankName || '请选择'} onPress={pickBank} />
        </Lacking>
        <Lacking among="rows" words={lacks.city}>
          <Row
            title="开户地区"
            value={account.city ? `${account.province} ${account.city}` : '请选择'}
            onPress={() => pickRegion(account, set, true)}
          />
        </Lacking>
      </Rows>
      <Card lines>
        {field('bankAccountName', '持卡人', {placeholder: '与银行卡一致', maxLength: 40})}
        {field('regBank', '开户支行', {placeholder: '如 鼓楼支行', maxLength: 80})}
        {field('bankAccountId', '卡号', {placeholder: '12 到 24 位数字', inputMode: 'numeric', maxLength: 30})}
        {field('phone', '手机号', {placeholder: '打款有问题时联系您', inputMode: 'tel', maxLength: 20})}
      </Card>
    </Page>
  );
}
