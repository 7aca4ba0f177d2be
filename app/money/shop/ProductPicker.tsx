/*
 * Opens a sheet on which one product is chosen. Loaded fetches the product types, Products shows
 * them as chips, and the chosen chip decides which list the Shelf below it gets. Pressing a
 * product closes the sheet and hands only its id and name to the caller.
 */
import {useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours} from '../../ground/skins/look.ts';
import {askShop} from './askShop.ts';
import {productsOf} from './productsOf.ts';
import type {Product} from './records.ts';
import {Shelf} from './Shelf.tsx';

export type ProductPickerProps = {
  /** Runs once the sheet is gone. */
  onPick(product: Pick<Product, 'productId' | 'productName'>): void;
};

/** The part of the screen that the sheet takes. */
const HEIGHT = 0.7;
/**
 * Put before the types that the shop returns, so index 0, with which Products starts, exists even
 * when the shop returns none.
 */
const ALL = {typeId: 0, typeName: '全部吉品'};

/** The shop on a sheet, to choose something for somebody else. */
export const showProductPicker = (props: ProductPickerProps) => showSheet(<ProductPicker {...props} />);

/**
 * The fixed height, 560 on a screen 800 high, gives the flex: 1 of the products something to fill;
 * a sheet that grew with its content would not bound the list.
 */
function ProductPicker(props: ProductPickerProps) {
  const {height} = useScreen();
  return (
    <Sheet title="请选择你要推荐的吉品" choices>
      <View style={{height: height * HEIGHT}}>
        <Loaded load={async () => [ALL, ...(await askShop('categoryPage', 'list')).productTypes]}>
          {types => <Products types={types} {...props} />}
        </Loaded>
      </View>
    </Sheet>
  );
}

function Products({types, onPick}: ProductPickerProps & {types: readonly (typeof ALL)[]}) {
  const overlay = useOverlay();
  const [shown, show] = useState(0);
  // Has to be the same object from one render to the next, or the Shelf would start over with a
  // fresh list. Another chip builds a new list, also when going back to an earlier one.
  const list = useMemo(() => productsOf({productTypeId: types[shown].typeId}), [types, shown]);
  return (
    <View style={styles.products}>
      <Chips oneLine names={types.map(({typeName}) => typeName)} chosen={shown} onChoose={show} />
      <Shelf
        list={list}
        onPress={({productId, productName}) => overlay.close(() => onPick({productId, productName}))}
      />
    </View>
  );
}

const styles = StyleSheet.create({products: {flex: 1, backgroundColor: colours.ground}});
