/*
 * Draws a bar filled to `part` of its width and tells screen readers the same in whole percent:
 * 0.456 fills 45.6% and is read as 46.
 */
import {StyleSheet, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours} from '../skins/look.ts';

/** How far something has come, from 0 to 1. */
export const Progress = ({part, label}: {part: number; label: string}) => (
  <View
    role="progressbar"
    aria-label={readable(label, true)}
    aria-valuenow={Math.round(part * 100)}
    style={[styles.track, {backgroundColor: colours.hairline}]}
  >
    <View style={[styles.way, {width: `${Math.min(1, part) * 100}%`, backgroundColor: colours.accentStrong}]} />
  </View>
);

/**
 * `overflow` cuts the filled part to the track's round ends, even when it is only a few points
 * wide.
 */
const styles = StyleSheet.create({
  track: {height: 8, borderRadius: 4, overflow: 'hidden'},
  way: {height: 8, borderRadius: 4},
});
