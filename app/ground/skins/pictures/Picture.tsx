import {useEffect, useLayoutEffect, useState} from 'react';
import {Animated, Easing, type ImageStyle, Platform, type StyleProp, StyleSheet, View} from 'react-native';
import {colours} from '../look.ts';
import type {Art} from './art.ts';
import {Drawing} from './Drawing';
import {findPicture, loadPicture, type PictureName} from './index.ts';

type Props = {
  /** Themes may do without a picture; nothing is drawn then. */
  name: PictureName | undefined;
  /** Both sides, unless the style gives them. */
  size?: number;
  color?: string;
  /** The theme's ready layouts fit: width, height and tint are heeded. */
  style?: StyleProp<ImageStyle>;
};

export function Picture({name, size = 24, color, style}: Props) {
  const art = useArt(name);
  if (!name) return null;
  const {tintColor, width = size, height = size, ...box} = StyleSheet.flatten(style) ?? {};
  const inner = {width: Number(width) || size, height: Number(height) || size};
  const tint = color ?? (tintColor as string | undefined) ?? art?.color ?? colours.soft;
  return (
    <View aria-hidden style={[{width, height}, styles.box, box]}>
      {art?.disc && <View style={[styles.disc, {backgroundColor: tint, borderRadius: inner.width / 2}]} />}
      {art && (art.turning ? <Turning>{draw(art, inner, tint)}</Turning> : draw(art, inner, tint))}
    </View>
  );
}

/** Pictures of an area that is still on its way leave their place empty. */
function useArt(name: PictureName | undefined) {
  const found = name && findPicture(name);
  const [, redraw] = useState<Art>();
  useEffect(() => {
    if (!name || found) return;
    let gone = false;
    loadPicture(name).then(
      art => gone || redraw(art),
      // Without a connection the page stands without its pictures; the next one that opens asks again.
      () => {},
    );
    return () => void (gone = true);
  }, [name, found]);
  return found;
}

function draw(
  {icon: Icon, shapes = [], disc, stretched}: Art,
  {width, height}: {width: number; height: number},
  color: string,
) {
  const size = Math.min(width, height);
  if (Icon) {
    const side = disc ? size * 0.54 : size;
    return <Icon size={side} color={color} strokeWidth={strokeOf(side)} />;
  }
  return stretched ? (
    <Drawing shapes={shapes} color={color} size={size} width={width} height={height} stretched />
  ) : (
    <Drawing shapes={shapes} color={color} size={size} />
  );
}

/** Large icons keep lines that suit the texts around them. */
const strokeOf = (size: number) => Math.max(1, Math.min(1.7, (1.7 * 28) / size));

function Turning({children}: {children: React.ReactNode}) {
  const [turn] = useState(() => new Animated.Value(0));
  // Runs again whenever the tab is shown: leaving it stops what moves on it.
  useLayoutEffect(() => {
    const loop = Animated.loop(
      Animated.timing(turn, {toValue: 1, duration: 900, easing: Easing.linear, useNativeDriver: Platform.OS !== 'web'}),
    );
    loop.start();
    return () => loop.stop();
  }, [turn]);
  const rotate = turn.interpolate({inputRange: [0, 1], outputRange: ['0deg', '360deg']});
  return <Animated.View style={{transform: [{rotate}]}}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  box: {alignItems: 'center', justifyContent: 'center'},
  disc: {position: 'absolute', inset: 0, opacity: 0.12},
});
