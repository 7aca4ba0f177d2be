import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {UserCoupon} from '../payments/index.ts';
import {kindOf, scopeOf, thresholdOf, validityOf, worthOf} from './couponTexts.ts';

const NOT_USED = 0;
const states: Record<number, string> = {1: '已使用', 2: '订单占用中'};

type Props = {
  userCoupon: UserCoupon;
  /** Offers to take it into use; without it the coupon is only shown. */
  onUse?(): void;
};

/** A coupon: what it takes off, for what, and until when. */
export function CouponItem({userCoupon, onUse}: Props) {
  const {coupon, useStatus, isExpired, isSoonExpire} = userCoupon;
  const isUsable = useStatus === NOT_USED && !isExpired;
  const {figure, unit} = worthOf(coupon);
  const colour = isUsable ? colours.gold : colours.faint;
  return (
    <View style={styles.coupon}>
      <View style={styles.line}>
        <View style={[styles.worth, {backgroundColor: isUsable ? colours.goldSoft : colours.ground}]}>
          <AdaptorText numberOfLines={1} style={[styles.figure, {color: colour}]}>
            {figure}
            <AdaptorText style={styles.unit}> {unit}</AdaptorText>
          </AdaptorText>
          <AdaptorText style={[styles.kind, {color: colour}]}>{kindOf(coupon)}</AdaptorText>
        </View>
        <View style={styles.texts}>
          <AdaptorText numberOfLines={1} style={[styles.name, !isUsable && {color: colours.faint}]}>
            {coupon.name}
          </AdaptorText>
          <AdaptorText style={styles.note}>{thresholdOf(coupon)}</AdaptorText>
          <AdaptorText style={[styles.note, styles.time, isUsable && isSoonExpire && {color: colours.red}]}>
            {isUsable && isSoonExpire
              ? `即将到期 ${validityOf(userCoupon).split('— ').at(-1)}`
              : validityOf(userCoupon)}
          </AdaptorText>
        </View>
        {isUsable && onUse ? (
          <Button small kind="soft" style={styles.use} onPress={onUse}>
            去使用
          </Button>
        ) : (
          !isUsable && <AdaptorText style={[styles.note, styles.use]}>{states[useStatus] ?? '已过期'}</AdaptorText>
        )}
      </View>
      <AdaptorText numberOfLines={1} style={styles.scope}>
        可用范围：{scopeOf(coupon)}
      </AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  coupon: {
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  line: {flexDirection: 'row', alignItems: 'center'},
  worth: {width: 98, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', padding: 8},
  figure: {fontSize: type.greeting, fontWeight: '600', fontVariant: ['tabular-nums']},
  unit: {fontSize: type.side, fontWeight: '400'},
  kind: {fontSize: type.side},
  texts: {flex: 1, gap: 2, paddingVertical: 14, paddingLeft: 14},
  name: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  time: {fontSize: type.caption},
  use: {marginHorizontal: 12},
  scope: {
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: colours.hairline,
    fontSize: type.side,
    color: colours.faint,
  },
});
