/*
 * Opens a sheet in which the user picks the coupon of a payment. The caller brings the coupons
 * already divided: usable ones become radio options, followed by the option to use none, and the
 * others become plain cards that can't be pressed. The sheet keeps no choice of its own; a press
 * closes it and hands the choice back through `onChoose`.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {Option} from '../../ground/kit/Option.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {UserCoupon} from './coupons.ts';
import {CouponFace} from './CouponFace.tsx';
import {type Payment, whyNot} from './couponTexts.ts';

type Props = {
  payment: Payment;
  /** Those that lower this price, and the others that the user holds. */
  usable: readonly UserCoupon[];
  others: readonly UserCoupon[];
  /**
   * Undefined stands for paying without a coupon, and marks the last option.
   */
  chosen: UserCoupon | undefined;
  onChoose(coupon: UserCoupon | undefined): void;
};

/** Lets the user choose the coupon of a payment, and says of the others why they don't serve. */
export const chooseCoupon = (props: Props) => void showSheet(<CouponWindow {...props} />);

/**
 * The foot of an unusable coupon carries the reason from `whyNot`. One in yuan that starts at 50
 * reads "还差 20 元可用" for a price of 30, if its dates and currency fit.
 */
function CouponWindow({payment, usable, others, chosen, onChoose}: Props) {
  const overlay = useOverlay();
  // The choice goes along as the callback of `close`. Called without a coupon, it reports
  // undefined, which is how the last option takes a chosen coupon back.
  const choose = (coupon?: UserCoupon) => overlay.close(() => onChoose(coupon));
  // The option to use none needs a usable coupon beside it. With none usable the radio group stays
  // empty, and the sheet shows just the others under their heading.
  return (
    <Sheet title="选择优惠券" choices flush={false}>
      <View role="radiogroup" aria-label={readable('优惠券', true)} style={styles.list}>
        {usable.map(userCoupon => {
          // Compared by id, so `chosen` may be another object than the one in `usable`, as after a
          // new request.
          const isChosen = userCoupon.id === chosen?.id;
          return (
            <Option key={userCoupon.id} isChosen={isChosen} style={styles.coupon} onPress={() => choose(userCoupon)}>
              <CouponFace
                userCoupon={userCoupon}
                isUsable
                right={
                  <View style={styles.mark}>
                    <CheckMark checked={isChosen} />
                  </View>
                }
              />
            </Option>
          );
        })}
        {usable.length > 0 && (
          <Option isChosen={!chosen} style={styles.none} onPress={() => choose()}>
            <AdaptorText style={styles.text}>不使用优惠券</AdaptorText>
            <CheckMark checked={!chosen} />
          </Option>
        )}
      </View>
      {others.length > 0 && (
        <AdaptorText role="heading" style={styles.head}>
          本次不可用
        </AdaptorText>
      )}
      {others.map(userCoupon => (
        <View key={userCoupon.id} style={[styles.coupon, styles.other]}>
          <CouponFace userCoupon={userCoupon} isUsable={false} foot={whyNot(userCoupon, payment)} />
        </View>
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  list: {gap: 12},
  coupon: {borderRadius: space.radius, overflow: 'hidden'},
  other: {borderWidth: 1.5, borderColor: colours.hairline},
  mark: {marginHorizontal: 14},
  none: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: space.row,
    paddingHorizontal: 14,
  },
  text: {fontSize: type.body, color: colours.ink},
  head: {marginTop: 8, fontSize: type.side, color: colours.soft},
});
