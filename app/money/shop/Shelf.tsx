/*
 * Lays out a paged list as a grid of ProductTiles, each with the product's first tag as its note.
 * It keeps no state: the list comes from the caller, and PagedRows draws it with the head, empty
 * and failure content passed through.
 */
import type {ReactElement} from 'react';
import {StyleSheet} from 'react-native';
import type {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {space} from '../../ground/skins/look.ts';
import {ProductTile} from './ProductTile.tsx';
import type {Product} from './records.ts';

/**
 * Without an onPress the tile receives undefined rather than a wrapper, and so falls back to
 * opening the product itself.
 */
type Props = {
  list: PagedList<Product>;
  head?: ReactElement;
  empty?: string | ReactElement;
  failure?: string;
  /** In place of opening the product. */
  onPress?(product: Product): void;
};

/** Products in two columns, as many as there are. */
export const Shelf = ({list, head, empty = '这里还没有商品', failure, onPress}: Props) => (
  <PagedRows
    list={list}
    row={product => (
      <ProductTile product={product} note={product.tags[0]?.tagName} onPress={onPress && (() => onPress(product))} />
    )}
    numColumns={2}
    columnWrapperStyle={styles.pair}
    ListHeaderComponent={head}
    empty={empty}
    wayOn={['看看别的', 'ShopHomePage']}
    failure={failure}
  />
);

/**
 * The gap and the two paddings are the three margins that ProductTile subtracts for its width;
 * change them together, or two tiles no longer fill a row.
 */
const styles = StyleSheet.create({
  pair: {gap: space.margin, paddingHorizontal: space.margin, marginTop: space.margin},
});
