/*
 * Explains in plain words what the balance consists of and how it can be withdrawn, below the
 * user's own figures. The figures come from the shared purse and follow it, because the page is an
 * observer; the explanations are fixed text. The footer leads on to the withdrawal through the
 * same check as the wallet page uses.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {coinsOf, yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {purse} from '../../ground/account/index.ts';

/**
 * Titles serve as React keys, so two sections may not share one. The floor of 20 yuan is written
 * out here, while the withdrawal form reads it from Config.applyMoney.limitMoney: change both
 * together.
 */
const sections = [
  {
    title: '余额从哪里来',
    text: '充值的易币、回答收到的悬赏和打赏、礼物换成的易币，都在余额里。1 易币等于 1 元。',
  },
  {
    title: '哪些可以提现',
    text: '您充值的，和别人用充值的易币付给您的，都可以提现。签到、邀请、任务和优惠券送的易币只能在这里花；花的时候先用它们，收到的人也不能提现。',
  },
  {
    title: '什么是待到账',
    text: '课程、付费直播和您推荐的商品卖出后，买家在一段时间内还能退款。您的分成等到不能再退款时才进入余额，退款时随之取消。',
  },
  {title: '怎样提现', text: '先填写银行卡资料，再输入金额。每次 20 元起，须为 10 的倍数，提交时从余额中扣除。'},
  {title: '多久到账', text: '审核通过后打到您的银行卡。没有通过时，钱会退回余额，并在消息里说明原因。'},
];

/** What the balance is, and how it is taken out. */
export const BalanceExplainPage = observer(function BalanceExplainPage() {
  // The purse is read during render, which is what makes the observer draw again when it changes.
  return (
    <Page title="余额说明" footer={<Button onPress={() => void gotoCheck('getAccountData')}>去提现</Button>}>
      <Card style={styles.balance}>
        <AdaptorText style={styles.label}>余额</AdaptorText>
        <Price yuan={coinsOf(purse.coins)} exact size={type.greeting} />
        <AdaptorText style={styles.label}>可提现 {yuanText(coinsOf(purse.withdrawable))}</AdaptorText>
      </Card>
      {sections.map(({title, text}) => (
        <Card key={title} title={title}>
          <AdaptorText style={styles.text}>{text}</AdaptorText>
        </Card>
      ))}
    </Page>
  );
});

const styles = StyleSheet.create({
  balance: {alignItems: 'center', gap: 4},
  label: {fontSize: type.side, color: colours.soft},
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft},
});
