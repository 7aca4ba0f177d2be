/*
 * Loads the store's products into cards, each of which can buy its product and finish that
 * purchase straight away. A failed load counts as an empty list. Purchases carry order 0 and only
 * unfinished sales with that number are finished, so those of real orders stay for
 * `PayManager.checkPayInfos`.
 */
import {useState} from 'react';
import {Platform, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {appStore} from '../../ground/platform/appStore';
import {Log} from '../../ground/shell/Log.ts';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * Outside iOS the last part of each id is the number from the list: 30 gives an id ending in
 * `.30`.
 */
const PRODUCTS = Platform.select({
  ios: ['com.example.coins100'],
  default: [30, 68, 128, 288, 488, 998].map(price => `com.vandrel.ly.${price}`),
});

/** Belongs to no order, so that a real purchase which is still unfinished is left alone. */
const NO_ORDER = 0;

/** For developers: buys in the phone's store without telling the service, and finishes the purchase at once. */
export const GooglePayPage = () => (
  <LoadedPage title="Pay Test" load={() => appStore.products(PRODUCTS).catch(() => [])}>
    {products => (
      <Page title="Pay Test">
        {products.length === 0 && <EmptyState text="没有商品信息" />}
        {products.map(product => (
          <Product key={product.productId} {...product} />
        ))}
      </Page>
    )}
  </LoadedPage>
);

type ProductProps = {productId: string; title: string; localizedPrice: string; description: string};

function Product({productId, title, localizedPrice, description}: ProductProps) {
  const [bought, setBought] = useState(0);
  const requestPurchase = async () => {
    try {
      // A falsy answer means nothing was bought, so nothing is finished and the count stays.
      if (!(await appStore.buy({productId, orderId: NO_ORDER}))) return;
      // Goes through all that is unfinished, so a sale of order 0 left by an earlier try that
      // broke off is finished too.
      for (const {orderId, receipt} of await appStore.unfinished())
        if (orderId === NO_ORDER) await appStore.finish(receipt);
      setBought(count => count + 1);
    } catch (error) {
      // The button keeps its old count; the failure shows only in the log.
      Log.debug(error);
    }
  };
  return (
    <Card>
      {[`productId：${productId}`, `title：${title}`, `price：${localizedPrice}`, `description：${description}`].map(
        line => (
          <AdaptorText key={line} asWritten style={styles.line}>
            {line}
          </AdaptorText>
        ),
      )}
      <Button onPress={requestPurchase}>{bought ? `购买（${bought}）` : '购买'}</Button>
    </Card>
  );
}

const styles = StyleSheet.create({line: {marginBottom: 6, fontSize: type.text, color: colours.ink}});
