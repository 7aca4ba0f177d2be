import {StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {LoadingState} from './States.tsx';

/** Stands in for a page whose code is on its way. */
export const PageLoading = () => (
  <View style={styles.page}>
    <LoadingState />
  </View>
);

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: colours.ground}});
