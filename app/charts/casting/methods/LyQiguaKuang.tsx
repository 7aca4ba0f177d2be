import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {qiguaType} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {BoxShadowCard} from '../../../ground/kit/BoxShadowCard.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {getScreenWidth} from '../../../ground/shell/screen.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {getQiguaName} from './getQiguaName.ts';
import {qiguaTypeText} from './qiguaTypeText.ts';

type Props = {
  qigua: number;
  privateView: ReactNode;
  /** For a place that is a card already. */
  noShadow?: boolean;
};

/** Their prompt lies on the card itself. */
const bare = new Set<number>([qiguaType.DIVINENAME, qiguaType.HANZI]);

/** Beside a card, on both sides together. */
const MARGINS = 20;

/** The card of every method: its form, and below that how the method works. */
export function LyQiguaKuang({qigua, privateView, noShadow = false}: Props) {
  const card = (
    <View role="group" aria-label={getQiguaName(qigua)} style={styles.card}>
      {privateView}
      <View style={[styles.prompt, !bare.has(qigua) && styles.box]}>
        <AdaptorText style={styles.text}>{qiguaTypeText(qigua)}</AdaptorText>
      </View>
    </View>
  );
  return noShadow ? card : <ShadowCard>{card}</ShadowCard>;
}

export function ShadowCard({children}: {children: ReactNode}) {
  return (
    <BoxShadowCard
      style={styles.place}
      boxShadowWidth={getScreenWidth() - MARGINS}
      shadowColor="#aaa"
      shadowBorder={5}
      shadowRadius={8}
    >
      {children}
    </BoxShadowCard>
  );
}

/** Above the entry: what is to be done now. */
export const Heading = ({children}: {children: ReactNode}) => (
  <AdaptorText role="heading" style={styles.heading}>
    {children}
  </AdaptorText>
);

export const startText = (isQiguaing: boolean) => t(`bus.qigua.lyQigua.${isQiguaing ? 'isStart' : 'start'}`);

const styles = StyleSheet.create({
  place: {marginHorizontal: MARGINS / 2},
  card: {borderRadius: 10, padding: 15, paddingTop: 20, backgroundColor: colours.card},
  heading: {fontSize: type.text, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  prompt: {marginTop: 16},
  box: {borderRadius: 6, paddingVertical: 10, paddingHorizontal: 12, backgroundColor: colours.ground},
  text: {fontSize: 12, lineHeight: 19, color: colours.soft},
});
