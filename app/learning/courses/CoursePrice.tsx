/*
 * Shows one of three things for a course: that it is owned, its price, or that it is free.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {Course} from './records.ts';

/** What a course costs this viewer. */
export function CoursePrice({course: {price, isBought}}: {course: Pick<Course, 'price' | 'isBought'>}) {
  // Ownership comes before the price: a bought course that costs 30 still reads 已购, and so does a
  // bought free one.
  if (isBought) return <AdaptorText style={styles.own}>已购</AdaptorText>;
  if (price > 0) return <Price yuan={price} />;
  return <AdaptorText style={[styles.free, {color: colours.accentStrong}]}>免费</AdaptorText>;
}

const styles = StyleSheet.create({
  own: {fontSize: type.side, color: colours.faint},
  free: {fontSize: type.text, fontWeight: '600'},
});
