import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {getQiguaName} from './getQiguaName.ts';
import {qiguaTypeText} from './qiguaTypeText.ts';
import {readable} from '../../../ground/shell/I18n.ts';

/** The card of every method: its form, and below that how the method works. */
export const LyQiguaKuang = ({qigua, children}: {qigua: number; children: ReactNode}) => (
  <View role="group" aria-label={readable(getQiguaName(qigua), true)}>
    <Card style={styles.card}>
      {children}
      <AdaptorText style={styles.prompt}>{qiguaTypeText(qigua)}</AdaptorText>
    </Card>
  </View>
);

/** Above the entry: what is to be done now. */
export const Heading = ({children}: {children: ReactNode}) => (
  <AdaptorText role="heading" style={styles.heading}>
    {children}
  </AdaptorText>
);

/** Below the entry: what is missing in it. */
export const Missing = ({children}: {children?: string}) =>
  !!children && (
    <AdaptorText role="alert" style={styles.missing}>
      {children}
    </AdaptorText>
  );

const styles = StyleSheet.create({
  card: {gap: 16},
  heading: {fontSize: type.body, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  missing: {fontSize: type.side, color: colours.red, textAlign: 'center'},
  prompt: {fontSize: type.side, color: colours.faint},
});
