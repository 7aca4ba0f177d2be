import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {productsOf, type Which} from './productsOf.ts';
import {Shelf} from './Shelf.tsx';

/** One of the shop's lists: a type, a tag, what is new, what sells. */
export function ProductListPage() {
  const {title = '商品', ...which} = usePageData<'ProductListPage'>();
  return (
    <Page title={title} scrolls={false}>
      <List key={JSON.stringify(which)} {...which} />
    </Page>
  );
}

function List(which: Which) {
  const [list] = useState(() => productsOf(which));
  return <Shelf list={list} />;
}
