import {observer} from 'mobx-react-lite';
import {type ReactNode, useState} from 'react';
import {Platform, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import {laterEnd} from './laterEnd.ts';
import type {PayData} from './PayData.ts';
import {PayPageStore} from './PayPageStore.ts';
import {COINS} from './purchase.ts';
import {PayButton, PayMethods} from './PayWays.tsx';
import {waitForPayment} from './waitForPayment.tsx';

type Offered = {
  busType: string;
  productType?: string;
  payData: PayData;
  title: string;
  cover: ReactNode;
  about: readonly string[];
  /** When the money comes back. */
  note: string;
  /** Told to buyers who don't wait until an unclear payment is known. */
  later: string;
  /** The page on which it is offered has gone. */
  left: AbortSignal;
  onBought(): void;
};

/** Phones with a store of their own pay what is seen in the app with coins alone. */
const appointPayMethodKeys = Platform.OS === 'ios' ? [COINS] : undefined;

/** Sells something on the page that shows it, such as a course that is being watched. */
export function buyHere(offered: Offered) {
  const {busType, productType, payData} = offered;
  const ways = new PayPageStore({busType, productType, payData, appointPayMethodKeys});
  showSheet(<BuySheet {...offered} ways={ways} />);
}

type Props = Offered & {ways: PayPageStore; failure?: string};

const BuySheet = observer(function BuySheet({failure: earlier = '', ...offered}: Props) {
  const {payData, title, cover, about, note, ways, onBought} = offered;
  const overlay = useOverlay();
  const [failure, setFailure] = useState(earlier);
  const pay = async () => {
    setFailure('');
    // A payment service has a page of its own, which a sheet would cover. The sheet comes back if nothing was paid.
    if (!ways.isCoins) return overlay.close(payElsewhere);
    const {isBought, why = ''} = await payFor(offered);
    if (isBought) overlay.close(onBought);
    else setFailure(why);
  };
  const payElsewhere = async () => {
    const {isBought, why} = await payFor(offered);
    if (isBought) onBought();
    else if (why !== undefined) showSheet(<BuySheet {...offered} failure={why} />);
  };
  return (
    <Sheet
      title={title}
      footer={
        <>
          <AdaptorText style={[styles.note, failure !== '' && styles.failure]}>{failure || note}</AdaptorText>
          <PayButton store={ways} pay={pay} />
        </>
      }
    >
      <View style={styles.ware}>
        <View style={styles.cover}>{cover}</View>
        <View style={styles.words}>
          <AdaptorText byPeople numberOfLines={2} style={styles.name}>
            {payData.orderName}
          </AdaptorText>
          {about.map(line => (
            <AdaptorText key={line} style={styles.about}>
              {line}
            </AdaptorText>
          ))}
        </View>
        <Price yuan={ways.orderPrice} size={type.title} />
      </View>
      <PayMethods store={ways} />
    </Sheet>
  );
});

/**
 * `why` says what came of it where nothing was bought, and is empty where the buyer changed their mind. Without it nothing is to be
 * shown.
 */
async function payFor({ways, later, left}: Props): Promise<{isBought: boolean; why?: string}> {
  const paid = await ways.pay();
  const end = await waitForPayment(paid);
  if (end?.end === 'paid') return {isBought: true};
  if (end) return {isBought: false, why: end.end === 'cancelled' ? '' : end.word || '支付失败'};
  // A buyer who doesn't want to look on goes back to the page, or pays in another way: only success is news to them.
  Toast.show(later);
  const known = paid.end === 'open' && paid.orderId ? await laterEnd(paid.orderId, left) : undefined;
  return {isBought: known?.end === 'paid'};
}

const styles = StyleSheet.create({
  ware: {flexDirection: 'row', alignItems: 'center', gap: 12},
  cover: {width: 112, borderRadius: 8, overflow: 'hidden'},
  words: {flex: 1},
  name: {fontSize: type.body, lineHeight: 22, fontWeight: '600', color: colours.ink},
  about: {fontSize: type.side, lineHeight: 20, color: colours.faint},
  note: {paddingHorizontal: space.padding, fontSize: type.side, color: colours.soft, textAlign: 'center'},
  failure: {color: colours.red},
});
