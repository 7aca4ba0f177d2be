/*
 * Draws the labels of wheel columns in one row, each as wide as its column's `share` asks: one
 * with 2.8 gets 2.8 times the width of one without a share, which counts as 1. Screen readers skip
 * the row.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import type {WheelColumn} from '../../ground/kit/WheelSheet.tsx';
import {colours, type} from '../../ground/skins/look.ts';

/** The names of a wheel's columns, above them. */
export const WheelTitles = ({columns}: {columns: readonly Pick<WheelColumn, 'label' | 'share'>[]}) => (
  <View aria-hidden style={styles.titles}>
    {columns.map(({label, share = 1}) => (
      <AdaptorText key={label} style={[styles.title, {flex: share}]}>
        {label}
      </AdaptorText>
    ))}
  </View>
);

const styles = StyleSheet.create({
  titles: {flexDirection: 'row', paddingHorizontal: 20, paddingBottom: 4},
  title: {fontSize: type.side, color: colours.faint, textAlign: 'center'},
});
