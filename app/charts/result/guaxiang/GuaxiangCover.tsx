/*
 * Frames a six-line chart in a card almost as wide as the screen: the chart scrolls in the middle,
 * with a row of corner marks above and below it. The title and the container's callbacks go
 * through to LyGuaxiang as they are, and the colour of the corners is read from the current skin
 * at each render.
 */
import {ScrollView, StyleSheet, View} from 'react-native';
import {useScreen} from '../../../ground/shell/screen.ts';
import {getSkin} from '../../../ground/skins/index.ts';
import {colours, space} from '../../../ground/skins/look.ts';
import {LyGuaxiang} from './LyGuaxiang.tsx';
import type {Guaxiang, ShenshaContainer} from './LyGuaxiangVm.ts';

/**
 * Kept free on both sides: on a screen 390 wide the card is 382 wide and shifted by 4.
 */
const MARGIN = 4;
/** The part of the screen that the card may take: a press beside it closes it. */
const HIGHEST = 0.8;

type Props = ShenshaContainer & {Data: Guaxiang; title22?: string};

/** A chart on a card of its own, between four corner marks. */
export function GuaxiangCover({Data, title22, ...container}: Props) {
  // The height limits the scrolled chart alone: on a screen 800 high it gets at most 640, and
  // corners and padding come on top.
  const {width, height} = useScreen();
  const borderColor = getSkin().currentTheme.themeColor;
  return (
    <View style={[styles.card, {width: width - 2 * MARGIN}]}>
      <View style={styles.corners}>
        <View style={[styles.corner, {borderColor, borderTopWidth: 2, borderLeftWidth: 2}]} />
        <View style={[styles.corner, {borderColor, borderTopWidth: 2, borderRightWidth: 2}]} />
      </View>
      <ScrollView style={{maxHeight: height * HIGHEST}} contentContainerStyle={styles.chart}>
        <LyGuaxiang Data={Data} title={title22} {...container} />
      </ScrollView>
      <View style={[styles.corners, styles.below]}>
        <View style={[styles.corner, {borderColor, borderBottomWidth: 2, borderLeftWidth: 2}]} />
        <View style={[styles.corner, {borderColor, borderBottomWidth: 2, borderRightWidth: 2}]} />
      </View>
    </View>
  );
}

/**
 * The lower corners are pulled up by 15 of their 20, so they lie over the end of the chart;
 * without `pointerEvents: 'none'` that row could take the touches meant for it.
 */
const styles = StyleSheet.create({
  card: {left: MARGIN, borderRadius: 6, backgroundColor: colours.card, padding: 6},
  corners: {flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'none'},
  corner: {width: 20, height: 20},
  below: {marginTop: -15},
  chart: {paddingHorizontal: space.padding, paddingBottom: 8},
});
