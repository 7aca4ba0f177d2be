import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {space} from '../../ground/skins/look.ts';
import {ProductTile} from './ProductTile.tsx';
import type {Product} from './records.ts';

const ALL = {typeId: 0, typeName: '全部'};

/** What people who cast like to have beside them. */
export function ShopHomePage() {
  const [words, setWords] = useState('');
  const [keyword, search] = useState('');
  const cart = (
    <TitleButton icon={ShoppingCart} onPress={() => void gotoCheck('ShoppingCartPage')}>
      购物车
    </TitleButton>
  );
  return (
    <Page title="商城" scrolls={false} right={cart}>
      <View style={styles.search}>
        <SearchField
          value={words}
          onChangeText={text => {
            setWords(text);
            if (!text) search('');
          }}
          placeholder="搜索商品"
          onSearch={() => search(words.trim())}
        />
      </View>
      <Loaded
        load={async () => (await ask('categoryPage', 'list')).data.productTypes}
        failure="商城没有打开，请检查网络"
      >
        {types => <Products types={[ALL, ...types]} keyword={keyword} />}
      </Loaded>
    </Page>
  );
}

function Products({types, keyword}: {types: readonly {typeId: number; typeName: string}[]; keyword: string}) {
  const [chosen, choose] = useState(0);
  const {typeId} = types[chosen];
  return (
    <>
      <Chips oneLine names={types.map(({typeName}) => typeName)} chosen={chosen} onChoose={choose} />
      <Shelf key={`${typeId} ${keyword}`} productTypeId={typeId} keyword={keyword} />
    </>
  );
}

const row = (product: Product) => <ProductTile product={product} />;

function Shelf({productTypeId, keyword}: {productTypeId: number; keyword: string}) {
  const [list] = useState(
    () =>
      new PagedList<Product>(
        async ({page: pageNum, limit}) =>
          (await ask('productAction', 'listByListType', {productTypeId, keyword, pageNum, limit})).data.products,
        {id: ({productId}) => productId},
      ),
  );
  return (
    <PagedRows
      list={list}
      row={row}
      numColumns={2}
      columnWrapperStyle={styles.pair}
      empty={keyword ? `没有找到“${keyword}”` : '这一类还没有商品'}
    />
  );
}

const styles = StyleSheet.create({
  search: {paddingHorizontal: space.margin, paddingTop: space.margin},
  pair: {gap: space.margin, paddingHorizontal: space.margin, marginTop: space.margin},
});
