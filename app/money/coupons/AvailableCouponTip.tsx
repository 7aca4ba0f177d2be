/*
 * Asks the service whether the user holds coupons for a category, and draws a small hint if there
 * is at least one. The effect runs again when the category changes, and the render compares the
 * category of the stored answer with the present one. Without a login, or with coupons switched
 * off, it asks nothing.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';

/** Beside a button that publishes a question: the user holds a coupon for its category. */
export function AvailableCouponTip({paiPanType1Id: type1id}: {paiPanType1Id: number}) {
  // The category that coupons were found for, not a yes or no. After a change from 3 to 5 the
  // stored 3 doesn't match, so the hint goes before the reply for 5 is there.
  const [shownFor, show] = useState<number>();
  useEffect(() => {
    if (!currentLogin.isLogged() || !Config.coupon.enable) return;
    ask('userCoupon', 'listUserCouponByPaiPanType1Id', {type1id}).then(
      ({userCoupons}) => show(userCoupons.length ? type1id : undefined),
      () => {},
    );
  }, [type1id]);
  if (shownFor !== type1id) return null;
  return (
    <View style={styles.tip}>
      <AdaptorText style={styles.text}>有优惠券可用</AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  tip: {borderRadius: 9, paddingHorizontal: 8, paddingVertical: 2, backgroundColor: colours.goldSoft},
  text: {fontSize: type.caption, color: colours.gold},
});
