import {Children, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {currentLocale} from '../shell/I18n.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';

/** `Tile`s or `Figure`s in columns of one width. Long words in a single line share its room as they need it. */
export function Tiles({columns = 4, children}: {columns?: number; children: ReactNode}) {
  const tiles = Children.toArray(children);
  const isLoose = !currentLocale().startsWith('zh') && tiles.length === columns;
  return (
    <View style={[styles.grid, isLoose && styles.loose]}>
      {tiles.map((child, index) => (
        // They keep their place.
        <View key={index} style={isLoose ? styles.shares : {width: `${100 / columns}%`}}>
          {child}
        </View>
      ))}
    </View>
  );
}

/** A number over what it counts. */
export const Figure = ({value, unit, label}: {value: string | number; unit?: string; label: string}) => (
  <View style={styles.figure}>
    <AdaptorText numberOfLines={1} style={styles.value}>
      {value}
      {unit !== undefined && <AdaptorText style={styles.unit}>{unit}</AdaptorText>}
    </AdaptorText>
    <AdaptorText numberOfLines={1} style={styles.label}>
      {label}
    </AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 12},
  loose: {flexWrap: 'nowrap', columnGap: 6},
  shares: {flexGrow: 1, flexShrink: 1},
  figure: {alignItems: 'center'},
  value: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  // Lower than the line that it stands in, or it would push the label down.
  unit: {fontSize: type.side, lineHeight: 18},
  label: {fontSize: type.side, lineHeight: 18, color: colours.soft},
});
