/*
 * Tells the user that a withdrawal request has gone in and that the bank transfer follows once it
 * is approved. It takes no data and asks the service nothing, so it can't show the sum; its footer
 * button just goes back to the page beneath.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';

/** A withdrawal has been asked for. */
export const ApplySuccess = () => (
  <Page title="提现" name="提现成功页" footer={<Button onPress={() => router.goBack()}>完成</Button>}>
    <View style={styles.body}>
      <Sign icon={CircleCheck} size={72} color={colours.accentStrong} weight={1.4} />
      <AdaptorText role="heading" style={styles.title}>
        申请已提交
      </AdaptorText>
      <AdaptorText style={styles.text}>审核通过后打到您的银行卡，结果会在消息里告诉您</AdaptorText>
    </View>
  </Page>
);

/**
 * The body grows to fill the page, since without the spare height there would be nothing to centre
 * the sign and the words in.
 */
const styles = StyleSheet.create({
  body: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32},
  title: {fontSize: type.title, fontWeight: '600', color: colours.ink},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft, textAlign: 'center'},
});
