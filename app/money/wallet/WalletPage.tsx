/*
 * Shows the balance, what can be withdrawn and what is still to arrive, and leads to the bill, the
 * recharge and the withdrawal. The figures are read from the shared purse, which is asked to look
 * again when the page opens. Withdrawal branches on the sum: nothing to pay out, enough for the
 * bank, or too little, which goes to the customer service. The gifts below load by themselves and
 * can be switched off in the settings.
 */
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {confirm, showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {coinsOf, coinText, yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {evenLines, wholeWords} from '../../ground/kit/webStyle.ts';
import {copyText} from '../../ground/platform/clipboard';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {purse} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {GiftListView} from './GiftListView.tsx';

/** What the user has, and what they have been given. */
export const WalletPage = observer(function WalletPage() {
  // `void` drops the result, because React would take anything returned from an effect for its
  // cleanup.
  useEffect(() => void purse.look(), []);
  // Awaited money gets a line only when there is some.
  return (
    <Page title="我的钱包" right={<TitleButton onPress={() => void gotoCheck('bill')}>账单</TitleButton>}>
      <Card style={styles.card}>
        <AdaptorText style={styles.label}>余额</AdaptorText>
        <Price coins={purse.coins} size={type.greeting} />
        <Press reach={8} style={styles.explained} onPress={() => void gotoCheck('balanceExplain')}>
          <AdaptorText style={styles.note}>可提现 {yuanText(coinsOf(purse.withdrawable))}</AdaptorText>
          <Sign icon={CircleHelp} size={16} color={colours.faint} />
        </Press>
        {purse.awaited > 0 && <AdaptorText style={styles.note}>待到账 {coinText(purse.awaited)}</AdaptorText>}
        <AdaptorText style={[styles.note, styles.middle]}>签到、邀请和优惠券送的易币可以花，不能提现</AdaptorText>
        <View style={styles.buttons}>
          <Button kind="soft" style={styles.button} onPress={toTixian}>
            提现
          </Button>
          <Button style={styles.button} onPress={() => void gotoCheck('recharge')}>
            充值
          </Button>
        </View>
      </Card>
      {Config.personal.showMyGift && <GiftListView />}
    </Page>
  );
});

/** A sum that is too small for a bank transfer is talked over with the customer service. */
function toTixian() {
  const {withdrawable} = purse;
  // The purse counts in tenths of a coin, so below 1 there is nothing at all to withdraw.
  if (withdrawable < 1) return Toast.show('还没有可以提现的余额');
  const {limitMoney} = Config.applyMoney;
  // Converted before comparing, as the limit is in yuan and one coin is one yuan: with a limit of
  // 20, 200 tenths are just enough and 150 are not.
  if (coinsOf(withdrawable) >= limitMoney) return gotoCheck('getAccountData');
  const {email} = Config.customerService;
  // The message waits for the copying, so it doesn't appear if that fails.
  const copy = async () => {
    await copyText(email);
    Toast.show('已复制客服邮箱');
  };
  // Which way a small sum takes depends on whether the settings hold an address. Without one the
  // user is offered the feedback page, and goes there only after agreeing.
  if (!email) {
    const words = {title: `满 ${limitMoney} 元可以提现`, content: '不足时请写信给客服办理', action: '写给客服'};
    return void confirm(words).then(isWanted => isWanted && leadTo('feedbackPage'));
  }
  // The address stands in the text as well, so it can be read without copying. The cancel button
  // carries no action of its own.
  showCustomConfirm({
    title: '',
    content: `满 ${limitMoney} 元可以直接提现到银行卡。不足时请联系客服邮箱办理：${email}`,
    btnSource: [{text: '取消'}, {text: '复制邮箱', fun: copy}],
  });
}

const styles = StyleSheet.create({
  card: {alignItems: 'center', gap: 4},
  label: {fontSize: type.side, color: colours.soft},
  note: {fontSize: type.side, color: colours.faint},
  middle: {textAlign: 'center', ...evenLines, ...wholeWords},
  explained: {flexDirection: 'row', alignItems: 'center', gap: 4},
  buttons: {flexDirection: 'row', alignSelf: 'stretch', gap: 12, marginTop: 16},
  button: {flex: 1},
});
