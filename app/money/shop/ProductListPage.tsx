/*
 * Shows one list of products, chosen by the page data, either as tiles in two columns or as single
 * lines. The page holds the choice of layout and List holds the PagedList that both layouts read,
 * so switching between them neither builds a new list nor loses what has been loaded.
 */
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import Rows3 from 'lucide-react-native/icons/rows-3';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {productsOf, type Which} from './productsOf.ts';
import {ProductRow} from './ProductRow.tsx';
import type {Product} from './records.ts';
import {Shelf} from './Shelf.tsx';

const line = (product: Product) => <ProductRow product={product} />;

/** One of the shop's lists: a type, a tag, what is new, what sells. */
export function ProductListPage() {
  // Taking title out leaves only the selection: {listType, title} becomes {listType}, which feeds
  // both productsOf and the key of List.
  const {title = '商品', ...which} = usePageData<'ProductListPage'>();
  const [inLines, setInLines] = useState(false);
  return (
    <Page
      title={title}
      scrolls={false}
      right={
        <TitleButton icon={inLines ? LayoutGrid : Rows3} onPress={() => setInLines(!inLines)}>
          {inLines ? '两列显示' : '单列显示'}
        </TitleButton>
      }
    >
      <List key={JSON.stringify(which)} which={which} inLines={inLines} />
    </Page>
  );
}

/**
 * Must be remounted for another selection, which the key in the page sees to: the list is built
 * once, in useState, and would otherwise stay that of the first selection.
 */
function List({which, inLines}: {which: Which; inLines: boolean}) {
  const [list] = useState(() => productsOf(which));
  const [hasLines, setHasLines] = useState(inLines);
  // The lines are mounted when first asked for and then kept. Setting state while rendering makes
  // React render again at once, and the check of hasLines keeps that from looping.
  if (inLines && !hasLines) setHasLines(true);
  // Both stay, so that each is found where it was left.
  return (
    <>
      <View style={inLines ? styles.hidden : styles.list}>
        <Shelf list={list} />
      </View>
      {hasLines && (
        <View style={inLines ? styles.list : styles.hidden}>
          <PagedRows list={list} row={line} empty="这里还没有商品" wayOn={['看看别的', 'ShopHomePage']} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({list: {flex: 1}, hidden: {display: 'none'}});
