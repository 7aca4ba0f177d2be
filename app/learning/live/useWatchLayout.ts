import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {space} from '../../ground/skins/look.ts';
import {useStageSize} from './useStageSize.ts';

/** Part of an upright screen that the courseware takes. */
const PAPER = 0.42;
/** From this width on the chat and the input stand side by side. */
const WIDE = 640;

/** Where things stand on a viewer's screen, which may have another shape than the picture. */
export function useWatchLayout(isPictureAcross: boolean, hasPaper: boolean) {
  const {top, bottom} = useSafeAreaInsets();
  const {width, height, isAcross, fills} = useStageSize(isPictureAcross);
  const below = top + 60;
  const upper = {position: 'absolute', top: below, right: 0, left: 0} as const;
  const small = isPictureAcross ? {width: 132, height: 96} : {width: 96, height: 132};
  const isBeside = isAcross && width > WIDE;
  // A picture of the other shape is shown whole, in the upper part where the chat leaves room for it.
  const isWhole = isAcross !== isPictureAcross;
  return {
    fills,
    isAcross,
    isBeside,
    isWhole,
    picture: isWhole && !isAcross ? [upper, {aspectRatio: 16 / 9}] : StyleSheet.absoluteFill,
    paper: isAcross ? StyleSheet.absoluteFill : [upper, {height: height * PAPER}],
    small: {...small, from: {left: width - small.width, top: isAcross ? below : below + height * PAPER}},
    over: {paddingTop: top + 8, paddingBottom: bottom + 12, paddingHorizontal: isAcross ? 48 : space.margin},
    chat:
      hasPaper && !isAcross
        ? // The small picture stands at the right.
          {height: height * 0.28, width: width - small.width - 3 * space.margin}
        : {height: height / (isBeside ? 2 : 3)},
  };
}
