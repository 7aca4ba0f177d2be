/*
 * Draws one kind of goods as a round picture with its name below. A press opens the product list
 * for that kind, with the name as its title. The picture's path goes through shopAddress first,
 * because the shop may run on hosts of its own.
 */
import {Image, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {evenLines} from '../../ground/kit/webStyle.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';

/**
 * Taken from the reply itself, so a change to the contract shows up here when types are checked.
 */
type Props = Reply<'categoryPage', 'list'>['data']['productTypes'][number];

/** A kind of goods, which leads to all of them. */
export const TypeTile = ({typeId, typeName, typeImg}: Props) => (
  <Press
    style={styles.tile}
    onPress={() => void gotoCheck('ProductListPage', undefined, {productTypeId: typeId, title: typeName})}
  >
    <Image aria-hidden source={{uri: shopAddress(typeImg)}} style={styles.picture} />
    <AdaptorText style={styles.name}>{typeName}</AdaptorText>
  </Press>
);

/**
 * A radius of 26 is half of 52, which makes the picture a circle.
 */
const styles = StyleSheet.create({
  tile: {alignItems: 'center', justifyContent: 'flex-start', gap: 6},
  picture: {width: 52, height: 52, borderRadius: 26, backgroundColor: colours.ground},
  name: {fontSize: type.side, lineHeight: 18, color: colours.ink, textAlign: 'center', ...evenLines},
});
