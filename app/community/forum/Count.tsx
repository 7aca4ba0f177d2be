/*
 * Draws an icon beside a number, for counts that can't be pressed. The eye gets the number as
 * countText shortens or writes it, while the spoken label is made from the full count and its
 * unit.
 */
import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {countText} from './records.ts';
import {readable} from '../../ground/shell/I18n.ts';

/**
 * The unit is never drawn; it is there for the label, where the icon can't tell what is counted.
 */
type Props = {icon: ComponentType<any>; count: number; unit: string};

/** How often something was read, liked or answered. */
export const Count = ({icon, count, unit}: Props) => (
  <View role="img" aria-label={readable(`${count} ${unit}`, true)} style={styles.count}>
    <Sign icon={icon} size={14} color={colours.faint} />
    <AdaptorText style={styles.text}>{countText(count)}</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  count: {flexDirection: 'row', alignItems: 'center', gap: 4},
  text: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
});
