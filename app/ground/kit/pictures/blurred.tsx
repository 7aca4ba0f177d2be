/*
 * Decides whether a picture must be hidden and draws the sign that then takes its place. A caller
 * passes the name that `standIn` returns on to `StandIn` as `of`; undefined means that the picture
 * itself may be shown.
 */
import LayoutPanelTop from 'lucide-react-native/icons/layout-panel-top';
import UserRound from 'lucide-react-native/icons/user-round';
import {type ImageProps, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {colours} from '../../skins/look.ts';
import {Sign} from '../Sign.tsx';
import {readable} from '../../shell/I18n.ts';

/** What a picture shows: itself, or a sign in its place where it is private. */
export type BlurProps = {
  /** Above 0 the picture is private. */
  blurNum?: number;
  /** The picture is a floor plan. */
  isHunXing?: boolean;
};

export const standIn = ({blurNum = 0, isHunXing = false}: BlurProps) =>
  blurNum > 0 ? (isHunXing ? 'floorPlan' : 'picture') : undefined;

const signs = {
  picture: {icon: UserRound, label: '图片已隐藏'},
  floorPlan: {icon: LayoutPanelTop, label: '户型图已隐藏'},
};

export function StandIn({of, style}: {of: keyof typeof signs; style: ImageProps['style']}) {
  const {icon, label} = signs[of];
  const {width} = StyleSheet.flatten(style) ?? {};
  // Half the width, at most 56: a width of 80 gives 40, one of 200 gives 56. A percentage or a
  // missing width cannot be halved, so the sign gets 32.
  const size = typeof width === 'number' ? Math.min(56, width * 0.5) : 32;
  return (
    <View role="img" aria-label={readable(label, true)} style={[styles.ground, style as StyleProp<ViewStyle>]}>
      <Sign icon={icon} size={size} color={colours.outline} />
    </View>
  );
}

const styles = StyleSheet.create({
  ground: {alignItems: 'center', justifyContent: 'center', backgroundColor: colours.hairline, overflow: 'hidden'},
});
