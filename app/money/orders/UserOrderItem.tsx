/*
 * Shows one order as a card: its number, what was bought and for how much, and the actions open to
 * it. isPayDone splits the actions: a paid order can lead to what it bought, be refunded or be
 * deleted, while an unpaid one can be checked or paid. The work itself is done by Refund and by
 * the functions of UserOrderUtil.
 */
import {StyleSheet, View} from 'react-native';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {tenthsOf} from '../../ground/kit/money.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {copyText} from '../../ground/platform/clipboard';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {Order} from '../payments/index.ts';
import {Refund} from './Refund.tsx';
import {deleteOrder, GoodsType, payCheck} from './UserOrderUtil.ts';

/** One order, with what can still be done about it. */
export function UserOrderItem({userOrder: order}: {userOrder: Order}) {
  // Two numbers name the order. orderId is the one shown and copied; id is what the actions work
  // with. Refund and Consultation have a prop called orderId but are given id, so the two must not
  // be swapped.
  const {id, orderId, goodsDesc, goodsType, goodsTypeDesc, price, isCoins, isPayDone, creatTime, payTime, paiPanId} =
    order;
  // The toast waits for the copy, so it isn't shown if copying throws.
  const copy = async () => {
    await copyText(String(orderId));
    Toast.show('已复制订单号');
  };
  // The time shown is that of payment, or of creation while payTime is null or undefined. A price
  // in coins passes through tenthsOf before Price draws it, while one in yuan goes in as it is. A
  // paiPanId or courseId of 0 means that there is no such page to open, and without a refund state
  // no refund is offered. One order may show several of these buttons side by side.
  return (
    <Card>
      <View style={styles.line}>
        <AdaptorText style={styles.note}>订单号 {orderId}</AdaptorText>
        <Press reach={10} onPress={copy}>
          <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>复制</AdaptorText>
        </Press>
      </View>
      <View style={[styles.line, styles.middle]}>
        <View style={styles.texts}>
          <AdaptorText style={styles.title}>{goodsDesc}</AdaptorText>
          <AdaptorText style={styles.note}>
            {goodsTypeDesc} · {timestampFormatForSystem(payTime ?? creatTime)}
          </AdaptorText>
        </View>
        {isCoins ? <Price coins={tenthsOf(price)} /> : <Price yuan={price} />}
      </View>
      <View style={[styles.line, styles.end]}>
        {isPayDone ? (
          <View style={styles.acts}>
            {goodsType === GoodsType.oneToOne && <Consultation orderId={id} />}
            {paiPanId > 0 && (
              <Button small kind="soft" onPress={() => PaiPanService.goPaiPanPage(paiPanId)}>
                看占问
              </Button>
            )}
            {order.courseId > 0 && (
              <Button small kind="soft" onPress={() => gotoNamed('courseDetails', {topicId: order.courseId})}>
                看课程
              </Button>
            )}
            {order.refund && <Refund orderId={id} state={order.refund} cameBack={order.cameBack} />}
          </View>
        ) : (
          <Press reach={10} onPress={() => void gotoCheck('verifyOrderPage', undefined, {userOrderId: id})}>
            <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>已付款却显示未支付？</AdaptorText>
          </Press>
        )}
        {isPayDone ? (
          <Button small kind="plain" style={styles.last} onPress={() => deleteOrder(id)}>
            删除
          </Button>
        ) : (
          <Button small style={styles.last} onPress={() => payCheck(order)}>
            去支付
          </Button>
        )}
      </View>
    </Card>
  );
}

/** A reading that has been paid may still wait for its question. */
const Consultation = ({orderId}: {orderId: number}) => (
  <Button small kind="soft" onPress={() => void gotoCheck('oneToOneSuccessPage', undefined, {orderId})}>
    看解读
  </Button>
);

/**
 * The auto margin of last pushes the closing button to the right edge, even when acts is empty or
 * the line wraps. acts may shrink, so that its buttons wrap before they crowd that one out.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  middle: {marginVertical: 12},
  end: {flexWrap: 'wrap'},
  last: {marginLeft: 'auto'},
  acts: {flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1, alignItems: 'center', gap: 12},
  texts: {flex: 1, gap: 2},
  title: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
