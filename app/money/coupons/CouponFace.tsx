/*
 * Draws the face that the coupon list and the sheet of a payment share: the worth at the left,
 * name, threshold and time beside it, and a line below. The wording comes from the functions in
 * `couponTexts.ts`, while colours and the choice of the time text are settled here. Whether a
 * coupon serves isn't judged here: the caller says so with `isUsable`, and may fill the right end
 * and the foot.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {UserCoupon} from './coupons.ts';
import {kindOf, lastDayOf, scopeOf, thresholdOf, validityOf, worthOf} from './couponTexts.ts';

/**
 * Only a missing `foot` falls back to the scope; an empty string would leave the line empty.
 */
type Props = {
  userCoupon: UserCoupon;
  /** A coupon that doesn't serve now steps back. */
  isUsable: boolean;
  /** Stands at the end of the line. */
  right?: ReactNode;
  /** Takes the place of what it is for. */
  foot?: string;
};

/** The worth of a coupon, for what, from which price on, and until when. */
export function CouponFace({userCoupon, isUsable, right, foot}: Props) {
  const {coupon, isSoonExpire} = userCoupon;
  // A rate of 0.8 gives "8" and "折" in Chinese, but "20%" with an empty unit in other languages,
  // so the unit is drawn only when there is one.
  const {figure, unit} = worthOf(coupon);
  const colour = isUsable ? colours.gold : colours.faint;
  // A coupon that can't be used gives no warning of its end: it keeps the plain validity text,
  // without red.
  const isEnding = isUsable && isSoonExpire;
  return (
    <>
      <View style={styles.line}>
        <View style={[styles.worth, {backgroundColor: isUsable ? colours.goldSoft : colours.ground}]}>
          <AdaptorText numberOfLines={2} style={[styles.figure, {color: colour}]}>
            {figure}
            {!!unit && <AdaptorText style={styles.unit}> {unit}</AdaptorText>}
          </AdaptorText>
          <AdaptorText style={[styles.kind, {color: colour}]}>{kindOf(coupon)}</AdaptorText>
        </View>
        <View style={styles.texts}>
          <AdaptorText numberOfLines={2} style={[styles.name, !isUsable && {color: colours.faint}]}>
            {coupon.name}
          </AdaptorText>
          <AdaptorText style={styles.note}>{thresholdOf(coupon)}</AdaptorText>
          <AdaptorText style={[styles.note, styles.time, isEnding && {color: colours.red}]}>
            {isEnding ? `即将到期 ${lastDayOf(userCoupon)}` : validityOf(userCoupon)}
          </AdaptorText>
        </View>
        {right}
      </View>
      <AdaptorText numberOfLines={1} style={styles.foot}>
        {foot ?? `可用范围：${scopeOf(coupon)}`}
      </AdaptorText>
    </>
  );
}

/**
 * The worth block stretches although the line centres its children, so its tint fills the whole
 * height. Its fixed width lets the names of several coupons begin at the same place.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center'},
  worth: {width: 88, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', padding: 2},
  figure: {textAlign: 'center', fontSize: type.greeting, fontWeight: '600', fontVariant: ['tabular-nums']},
  unit: {fontSize: type.side, fontWeight: '400'},
  kind: {fontSize: type.side},
  texts: {flex: 1, gap: 2, paddingVertical: 14, paddingLeft: 12},
  name: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  time: {fontSize: type.caption},
  foot: {
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: colours.hairline,
    fontSize: type.side,
    color: colours.faint,
  },
});
