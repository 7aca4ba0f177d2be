import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';

type Props = {
  /** Left out where the input brings its own. */
  label?: string;
  error?: string;
  children: ReactNode;
};

/** A line of `Rows` with an input at its right end, and below it what is wrong with it. */
export const FormLine = ({label, error, children}: Props) => (
  <View style={styles.line}>
    <View style={styles.row}>
      {label !== undefined && <AdaptorText style={styles.label}>{label}</AdaptorText>}
      {children}
    </View>
    {!!error && (
      <AdaptorText role="alert" style={styles.error}>
        {error}
      </AdaptorText>
    )}
  </View>
);

const styles = StyleSheet.create({
  line: {paddingHorizontal: space.padding},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, minHeight: space.row},
  label: {fontSize: type.body, color: colours.ink},
  error: {marginTop: -6, marginBottom: 10, fontSize: type.side, color: colours.red, textAlign: 'right'},
});
