/*
 * Shows a waiting card while the store's end is 'open' and has an order number, and follows that
 * order through `laterEnd`. What arrives goes into the store first and then to `onEnd`, so the
 * page's `goOn` finds it there.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {PayPageStore} from './PayPageStore.ts';
import type {PayEnd} from './purchase.ts';
import {laterEnd} from './laterEnd.ts';

/** Says that a payment is being confirmed, and tells what has become of it as soon as that is known. */
export const Unclear = observer(function Unclear({store, onEnd}: {store: PayPageStore; onEnd(end: PayEnd): void}) {
  // An open end without an order number can't be followed, so it shows no card.
  const orderId = store.end?.end === 'open' ? store.end.orderId : undefined;
  const hear = useEffectEvent((end: PayEnd) => onEnd(store.finish(end)));
  // Depends on the number alone: other renders leave the wait running, while another order, a new
  // end or leaving the page aborts it.
  useEffect(() => {
    if (!orderId) return;
    const left = new AbortController();
    // `laterEnd` may answer without an end, and then nobody is told.
    void laterEnd(orderId, left.signal).then(end => end && hear(end));
    return () => left.abort();
  }, [orderId]);
  if (!orderId) return null;
  return (
    <Card style={styles.card}>
      <ActivityIndicator color={colours.accentStrong} />
      <View style={styles.words}>
        <AdaptorText style={styles.title}>支付结果确认中</AdaptorText>
        <AdaptorText style={styles.note}>已经付过就不用再付，到账后会自动继续</AdaptorText>
      </View>
    </Card>
  );
});

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: 14},
  words: {flex: 1, gap: 2},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
