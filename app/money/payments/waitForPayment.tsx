import {ActivityIndicator, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {laterEnd} from './laterEnd.ts';
import type {PayEnd} from './purchase.ts';

/**
 * How a payment has ended. The user waits in sight while nobody knows, so that they don't pay twice. Nothing when they don't want to
 * wait for it, or another part of the app does so already.
 */
export async function waitForPayment(paid: PayEnd) {
  if (paid.end !== 'open') return paid;
  if (!paid.orderId) return undefined;
  const left = new AbortController();
  const sheet = showSheet(
    <Sheet title="支付结果确认中" choices flush={false}>
      <ActivityIndicator style={styles.waiting} color={colours.accentStrong} />
      <AdaptorText style={styles.note}>已经付过就不用再付，到账后会自动继续</AdaptorText>
    </Sheet>,
  );
  void sheet.closed.then(() => left.abort());
  const end = await laterEnd(paid.orderId, left.signal);
  sheet.close();
  await sheet.closed;
  return end;
}

const styles = StyleSheet.create({
  waiting: {paddingVertical: 24},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft, textAlign: 'center', marginBottom: 16},
});
