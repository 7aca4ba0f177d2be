/*
 * Lets a buyer have a payment looked up again when the order still counts as unpaid. The page
 * first loads the order's record, then Payment draws the waiting state. Its button calls verify,
 * which asks about the payment and, once that is found, takes the order out of the store and turns
 * the page to its confirmed state. Below are ways to reach support and the bill.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Hourglass from 'lucide-react-native/icons/hourglass';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {copyText} from '../../ground/platform/clipboard';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {UserOrderStore} from '../payments/index.ts';
import {WalletConfig} from '../wallet/index.ts';
import {askPayment} from './UserOrderUtil.ts';

const TITLE = '核对付款';

/** For those who have paid while their order says that they haven't. */
export function VerifyOrderPage() {
  // Number also takes an id that arrives as text. Payment then uses the id from the reply and not
  // this one.
  const {userOrderId = 0} = usePageData<'verifyOrderPage'>();
  return (
    <LoadedPage title={TITLE} load={() => ask('order', 'checkOrder', {id: Number(userOrderId)})}>
      {({payJson}) => <Payment userOrderId={payJson.id} />}
    </LoadedPage>
  );
}

/**
 * Kept apart from the page because its state and verify need the id that comes with the loaded
 * record.
 */
function Payment({userOrderId}: {userOrderId: number}) {
  const [verifySuccess, setSuccess] = useState(false);
  const {email} = WalletConfig.customerService;

  // One button serves both states: until the payment is confirmed it asks again, and after that it
  // closes the page.
  async function verify() {
    if (verifySuccess) return router.goBack();
    const known = await askPayment(userOrderId);
    // Nothing is known when the question itself failed; askPayment has then already told the user
    // why, so a second toast would hide that.
    if (!known) return;
    // Any end other than 'paid' leaves the page waiting, and the button can be pressed again.
    if (known.end !== 'paid') return Toast.show('还没有查到这笔付款，请稍后再试');
    // The order is taken from the store's lists without the request that deleteOrder sends, for it
    // is settled and not deleted by the user.
    UserOrderStore.deleteUserOrder(userOrderId);
    setSuccess(true);
    // Takes the place of what an earlier try has said.
    Toast.show('付款已确认');
  }
  // What is copied can differ from what is shown: the support row shows the address alone but
  // copies the order number with it. Without an address, that row shows the number and leads to
  // the feedback page.
  const copy = async (text: string, told: string) => {
    await copyText(text);
    Toast.show(told);
  };

  return (
    <Page title={TITLE} footer={<Button onPress={verify}>{verifySuccess ? '完成' : '我已付款，重新核对'}</Button>}>
      <View style={styles.state}>
        <Sign
          icon={verifySuccess ? CircleCheck : Hourglass}
          size={64}
          color={verifySuccess ? colours.accentStrong : colours.faint}
          weight={1.4}
        />
        <AdaptorText role="heading" style={styles.title}>
          {verifySuccess ? '付款已确认' : '等待确认付款'}
        </AdaptorText>
        <AdaptorText style={styles.text}>
          {verifySuccess ? '您购买的内容已经到账' : '付款后通常几秒内到账。多等一会儿仍未到账，可以重新核对。'}
        </AdaptorText>
      </View>
      <Rows>
        {email ? (
          <Row
            title="仍未到账？联系客服"
            note={email}
            onPress={() => copy(`${email}（订单号 ${userOrderId}）`, '已复制客服邮箱和订单号')}
          />
        ) : (
          <Row title="仍未到账？联系客服" note={`订单号 ${userOrderId}`} onPress={() => leadTo('feedbackPage')} />
        )}
        <Row title="查看账单" onPress={() => void gotoCheck('bill')} />
      </Rows>
    </Page>
  );
}

const styles = StyleSheet.create({
  state: {alignItems: 'center', gap: 12, paddingHorizontal: 32, paddingVertical: 40},
  title: {fontSize: type.title, fontWeight: '600', color: colours.ink},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft, textAlign: 'center'},
});
