import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours} from '../../skins/look.ts';
import {LoadingState} from '../States.tsx';

/** Most pages are there sooner; a sign that comes and goes at once would only flicker. */
const PATIENCE = 250;

/** Stands in for a page whose code is on its way. */
export function PageLoading() {
  const [late, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return <View style={styles.page}>{late && <LoadingState />}</View>;
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: colours.ground}});
