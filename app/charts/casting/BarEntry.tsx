import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press, type PressProps} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Props = Omit<PressProps, 'style' | 'children'> & {sign: ReactNode; children: string};

/** At an end of the coloured bar: a sign, and below it what it stands for. */
export const BarEntry = ({sign, children, ...press}: Props) => (
  <Press {...press} style={styles.entry}>
    {sign}
    <AdaptorText style={[styles.name, {color: colours.onStrong}]}>{children}</AdaptorText>
  </Press>
);

const styles = StyleSheet.create({
  entry: {alignItems: 'center', paddingHorizontal: 10},
  name: {fontSize: type.caption},
});
