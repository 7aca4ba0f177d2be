/*
 * Draws a round mark from its two props alone and keeps no state: filled with a check when
 * checked, an empty ring with a short bar when only partly chosen, a bare ring otherwise. If both
 * props are set, checked wins.
 */
import Check from 'lucide-react-native/icons/check';
import {StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {Sign} from './Sign.tsx';

/**
 * Also halved for the corner radius, 11 here, so the mark stays a circle when this changes.
 */
const SIZE = 22;

/** Says whether something is chosen. The row around it takes the presses. */
export const CheckMark = ({checked, partly = false}: {checked: boolean; partly?: boolean}) => (
  <View style={[styles.mark, checked && {borderColor: colours.accentStrong, backgroundColor: colours.accentStrong}]}>
    {checked && <Sign icon={Check} size={15} color={colours.onStrong} weight={3} />}
    {!checked && partly && <View style={[styles.part, {backgroundColor: colours.accentStrong}]} />}
  </View>
);

const styles = StyleSheet.create({
  mark: {
    width: SIZE,
    height: SIZE,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: SIZE / 2,
    borderColor: colours.outline,
  },
  part: {width: 10, height: 2, borderRadius: 1},
});
