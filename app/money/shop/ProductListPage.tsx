import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import Rows3 from 'lucide-react-native/icons/rows-3';
import {useState} from 'react';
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

function List({which, inLines}: {which: Which; inLines: boolean}) {
  const [list] = useState(() => productsOf(which));
  return inLines ? (
    <PagedRows key="lines" list={list} row={line} empty="这里还没有商品" />
  ) : (
    <Shelf key="pairs" list={list} />
  );
}
