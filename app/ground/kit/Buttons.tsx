import {Children, isValidElement, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from './Button.tsx';

/** Buttons side by side, as in a footer, with a `Tile` or two before them. The last one is the main one and the widest. */
export function Buttons({children}: {children: ReactNode}) {
  const parts = Children.toArray(children);
  return (
    <View style={styles.row}>
      {parts.map((part, index) => {
        const isButton = isValidElement(part) && part.type === Button;
        return (
          <View key={index} style={isButton && (index === parts.length - 1 ? styles.main : styles.button)}>
            {part}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 8},
  // The room beyond their words is shared: with large texts none is cut off before the others have given way.
  button: {flexGrow: 1, flexShrink: 1},
  main: {flexGrow: 2, flexShrink: 1},
});
