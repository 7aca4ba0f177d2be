/*
 * Shows an order's QR code and asks the service every two seconds whether its state has changed.
 * `scanToPay` opens the sheet, waits until it has closed and answers why. 'settled' says only that
 * the order is no longer open, not that it was paid.
 */
import {useEffect, useEffectEvent} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {QrCode} from '../../ground/kit/QrCode.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {ask} from '../../ground/network/ask.ts';
import {colours, type} from '../../ground/skins/look.ts';

type Payment = {orderId: number; url: string; yuan: number};

/** `settled`: the service has heard of it. `here`: they want to pay on this computer after all. */
type End = 'settled' | 'here' | 'left';

const PAUSE = 2000;
/**
 * A `payState`, not a time like `PAUSE`: the sheet goes on asking while the answer equals it.
 */
const OPEN = 2000;

/** Lets any phone that reads the code pay, also somebody else's. */
export async function scanToPay(payment: Payment): Promise<End> {
  // Remains the answer if the sheet is closed without `onEnd`, such as by key.
  let end: End = 'left';
  const sheet = showSheet(
    <ScanSheet
      {...payment}
      onEnd={how => {
        // Noted before closing, because the function returns it once `closed` resolves.
        end = how;
        sheet.close();
      }}
    />,
    {dismissible: 'byKey'},
  );
  await sheet.closed;
  return end;
}

function ScanSheet({orderId, url, yuan, onEnd}: Payment & {onEnd(end: End): void}) {
  const look = useEffectEvent(async () => {
    // A failed question counts as no news, and the next tick asks again.
    const answer = await ask('payManager', 'queryOrder', {orderId}).catch(() => undefined);
    if (answer && answer.payState !== OPEN) onEnd('settled');
  });
  // One timer serves the sheet's whole life and stops with it; the effect event still calls the
  // latest `onEnd`.
  useEffect(() => {
    const timer = setInterval(() => void look(), PAUSE);
    return () => clearInterval(timer);
  }, []);
  return (
    <Sheet title="扫码支付" choices flush={false}>
      <View style={styles.code}>
        <Price yuan={yuan} exact size={type.greeting} />
        <QrCode text={url} size={200} />
        <AdaptorText style={styles.note}>用手机扫一扫支付，也可以请家人或朋友扫码代付</AdaptorText>
      </View>
      <Button kind="soft" onPress={() => onEnd('here')}>
        在这台电脑上支付
      </Button>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  code: {alignItems: 'center', gap: 16, paddingBottom: 4},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft, textAlign: 'center'},
});
