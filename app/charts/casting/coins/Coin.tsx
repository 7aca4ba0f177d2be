/*
 * Draws one flat coin as an SVG in a 24 by 24 box, stretched to the asked size. The side picks the
 * colours and the marks, while the disc, ring and hole are the same for both. Shapes are painted
 * in order, so the ring, the outline of the hole and the marks have to come after the two discs.
 */
import {memo, useId} from 'react';
import Svg, {Circle, Defs, G, LinearGradient, Path, RadialGradient, Stop} from 'react-native-svg';
import {metals} from '../../../ground/skins/hues.ts';
import {coinWords} from '../../../ground/skins/pictures/coinWords.ts';

/** A disc with its square hole. */
const BODY = 'M12 .6a11.4 11.4 0 1 0 0 22.8a11.4 11.4 0 1 0 0-22.8zM9.1 9.1h5.8v5.8h-5.8z';
/**
 * Slightly larger than the hole in BODY: its 0.85 stroke covers 8.275 to 9.125 on the left, which
 * hides the rim's cut edge at 9.1.
 */
const HOLE = 'M8.7 8.7h6.6v6.6h-6.6z';
/** Two words in the old script of the mint, as the backs of these coins have them. */
const MINT = [
  'M5.6 8.3c-1.5.5-1.3 1.3-.3 1.6s1 1.2-.2 1.6s-1 1.3.2 1.6s1 1.3-.3 1.7M5.1 8.9v6.2',
  'M18.6 8.3c1.4.6 1.2 1.4.1 1.7s-1 1.1.1 1.5s1 1.3-.1 1.6s-1.1 1.2.2 1.7M18.9 8.9v6.2',
].join('');

const sides = {front: metals.brass, back: metals.copper};

type Side = keyof typeof sides;

export const Coin = memo(function Coin({side, size}: {side: Side; size: number}) {
  const {light, middle, dark, rim, edge, ink} = sides[side];
  // A hidden page may hold the same colours, and what is hidden lends none.
  const id = useId().replaceAll(/\W/g, '');
  // The face is BODY shrunk about the centre: 11.4 × 0.885 is about 10.09, so its edge lies under
  // the ring of radius 10.1 and the rim shows outside it.
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Defs>
        <LinearGradient id={`rim${id}`} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={rim} />
          <Stop offset="1" stopColor={edge} />
        </LinearGradient>
        <RadialGradient id={`face${id}`} cx="38%" cy="30%" r="80%">
          <Stop offset="0" stopColor={light} />
          <Stop offset="0.55" stopColor={middle} />
          <Stop offset="1" stopColor={dark} />
        </RadialGradient>
      </Defs>
      <Path d={BODY} fillRule="evenodd" fill={`url(#rim${id})`} />
      <G transform="translate(12 12) scale(0.885) translate(-12 -12)">
        <Path d={BODY} fillRule="evenodd" fill={`url(#face${id})`} />
      </G>
      <Circle cx="12" cy="12" r="10.1" fill="none" stroke={edge} strokeWidth="0.3" />
      <Path d={HOLE} fill="none" stroke={edge} strokeWidth="0.85" strokeLinejoin="round" />
      {side === 'front' ? (
        <Path d={coinWords} fill={ink} />
      ) : (
        <Path d={MINT} fill="none" stroke={ink} strokeWidth="0.75" strokeLinecap="round" strokeLinejoin="round" />
      )}
    </Svg>
  );
});
