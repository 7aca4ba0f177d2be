import {StyleSheet, View} from 'react-native';
import {colours} from '../../skins/look.ts';
import {LoadingState} from '../States.tsx';
import {useLate} from './useLate.ts';

/** Most pages are there sooner; a sign that comes and goes at once would only flicker. */
const PATIENCE = 250;

/** Stands in for a page whose code is on its way. */
export function PageLoading() {
  const late = useLate(PATIENCE);
  return <View style={styles.page}>{late && <LoadingState />}</View>;
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: colours.ground}});
