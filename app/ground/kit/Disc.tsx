/*
 * Draws an icon centred on a filled circle: the kind picks a matching pair of ground and icon
 * colours, and the size scales circle and icon together.
 */
import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {Sign} from './Sign.tsx';

type Props = {
  icon: ComponentType<any>;
  kind?: 'plain' | 'accent' | 'gold';
  size?: number;
};

/** A sign on a round ground, where rows of people have their pictures. */
export function Disc({icon, kind = 'plain', size = 44}: Props) {
  const {ground, color} = {
    plain: {ground: colours.ground, color: colours.soft},
    accent: {ground: colours.accentSoft, color: colours.accentStrong},
    gold: {ground: colours.goldSoft, color: colours.gold},
  }[kind];
  // At the default size of 44 the radius is 22, which rounds the square to a full circle, and the
  // icon is 22 wide.
  return (
    <View style={[styles.disc, {width: size, height: size, borderRadius: size / 2, backgroundColor: ground}]}>
      <Sign icon={icon} size={size / 2} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({disc: {flexShrink: 0, alignItems: 'center', justifyContent: 'center'}});
