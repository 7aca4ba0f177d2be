/*
 * Draws a faint full circle with an accent arc over it and an arrow in the middle, and tells a
 * screen reader the same share as a percentage.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import {StyleSheet, View} from 'react-native';
import Svg, {Circle} from 'react-native-svg';
import {Sign} from '../../ground/kit/Sign.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours} from '../../ground/skins/look.ts';

const SIZE = 44;
const WIDTH = 3;
/**
 * A stroke lies half on each side of its line, so 20.5 plus 1.5 just fills the 22 from the middle
 * to the edge.
 */
const RADIUS = (SIZE - WIDTH) / 2;
/**
 * About 128.8. At half, the dash is 64.4, and the gap of a whole round keeps a second one from
 * showing.
 */
const LENGTH = 2 * Math.PI * RADIUS;

/** How much of all has gone up, from 0 to 1. */
export const Ring = ({part}: {part: number}) => (
  <View
    role="progressbar"
    aria-label={readable('上传进度', true)}
    aria-valuenow={Math.round(part * 100)}
    style={styles.ring}
  >
    <Svg width={SIZE} height={SIZE} style={StyleSheet.absoluteFill}>
      <Circle cx={SIZE / 2} cy={SIZE / 2} r={RADIUS} fill="none" stroke={colours.hairline} strokeWidth={WIDTH} />
      <Circle
        cx={SIZE / 2}
        cy={SIZE / 2}
        r={RADIUS}
        fill="none"
        stroke={colours.accent}
        strokeWidth={WIDTH}
        strokeLinecap="round"
        strokeDasharray={`${Math.max(0.001, part) * LENGTH} ${LENGTH}`}
        transform={`rotate(-90 ${SIZE / 2} ${SIZE / 2})`}
      />
    </Svg>
    <Sign icon={ArrowUp} size={20} color={colours.accentStrong} weight={2.2} />
  </View>
);

const styles = StyleSheet.create({ring: {width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center'}});
