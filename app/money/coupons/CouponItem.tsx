/*
 * Sets a coupon's face into a card for the user's list. `isOpen` decides both how the face looks
 * and what stands at its right: a button that calls `onUse`, or a word for the state that rules
 * the coupon out.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import {isOpen, type UserCoupon} from './coupons.ts';
import {CouponFace} from './CouponFace.tsx';

/**
 * Status 0 has no entry: such a coupon needs a word only when it has expired, and the fallback
 * supplies it. One that was used and has expired since still reads "已使用", as the status is looked
 * up first.
 */
const states: Record<number, string> = {1: '已使用', 2: '订单占用中'};

/** A coupon in the user's list, with the way to take it into use. */
export function CouponItem({userCoupon, onUse}: {userCoupon: UserCoupon; onUse(): void}) {
  const isUsable = isOpen(userCoupon);
  return (
    <View style={styles.coupon}>
      <CouponFace
        userCoupon={userCoupon}
        isUsable={isUsable}
        right={
          isUsable ? (
            <Button small kind="soft" style={styles.right} onPress={onUse}>
              去使用
            </Button>
          ) : (
            <AdaptorText style={[styles.right, styles.state]}>{states[userCoupon.useStatus] ?? '已过期'}</AdaptorText>
          )
        }
      />
    </View>
  );
}

/**
 * `overflow` clips the square corners of the tinted worth block to the round ones of the card.
 */
const styles = StyleSheet.create({
  coupon: {
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  right: {marginHorizontal: 10},
  state: {fontSize: type.side, lineHeight: 18, color: colours.soft},
});
