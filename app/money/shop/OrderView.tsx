/*
 * Draws one order as a card and offers the steps that its state allows: pay or cancel while open,
 * ask for a refund, send goods back, confirm receipt, and comment once received. The order comes
 * in as a prop and is never changed here. Each step asks the service and then calls onMoved, by
 * which the owner learns that the order it holds is out of date. What is visible follows from the
 * state together with wayBack and refund, so these have to be read as one.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomInputModal} from '../../ground/kit/BottomInputModal.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Hairline} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {copyText} from '../../ground/platform/clipboard';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {payCheck, Refund} from '../orders/index.ts';
import {askShop} from './askShop.ts';
import {CommentSheet} from './CommentSheet.tsx';
import {CommentView} from './CommentView.tsx';
import {LineView} from './LineView.tsx';
import {type Item, type Order, placeOf} from './records.ts';

/**
 * An open order is left out because it shows a countdown instead. The type demands a text for
 * every other state, so a new state fails the type check until it has one.
 */
const states: Record<Exclude<Order['state'], 'open'>, string> = {
  cancelled: '已取消',
  paid: '等待发货',
  sent: '已发货',
  received: '已收货',
  back: '已退款',
};

/** The name of its sum while nobody has paid it. */
const sums: Partial<Record<Order['state'], string>> = {open: '应付', cancelled: '合计'};

/**
 * onMoved follows a change to the order and also the end of the time to pay. onPaid comes in
 * addition, and only after a payment that went through.
 */
type Props = {order: Order; onMoved(): void; onPaid?(): void};

/** One order, with what is to be done about it. */
export function OrderView({order, onMoved, onPaid}: Props) {
  // ordersPayPrice is in coins or in yuan depending on isCoins, so the two must be read together.
  // For coins it passes through tenthsOf before Price gets it.
  const {ordersId, items, address, state, note, refund, ordersAddTime, payBefore, ordersPayPrice, isCoins} = order;
  // wayBack is there while goods are to be returned. Its text then replaces that of the state,
  // unless the order is open: a sent order reads 等您寄回 until sentBack is filled, and 退回途中 from then
  // on.
  const {cameBack, isSoldOut, wayBack} = order;
  // Nothing more can happen to such an order, so its state loses the accent colour and no refund
  // is offered.
  const isOver = state === 'cancelled' || state === 'back';
  // The address is shown as long as the goods may still travel to it. A received order is neither
  // going nor over: it hides the address, yet it can still offer a refund.
  const isGoing = state === 'open' || state === 'paid' || state === 'sent';
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <AdaptorText style={styles.note}>{timestampFormatForSystem(ordersAddTime)}</AdaptorText>
        {state === 'open' ? (
          <TimeLeft calm until={payBefore} onEnd={onMoved} style={[styles.note, {color: colours.accentStrong}]}>
            {left => `待付款，剩 ${left}`}
          </TimeLeft>
        ) : (
          <AdaptorText style={[styles.note, !isOver && {color: colours.accentStrong}]}>
            {wayBack ? (wayBack.sentBack ? '退回途中' : '等您寄回') : states[state]}
          </AdaptorText>
        )}
      </View>
      <Hairline />
      {items.map(item => (
        <View key={item.goodsId}>
          <LineView line={item} />
          {state === 'received' && <Said item={item} onMoved={onMoved} />}
        </View>
      ))}
      <Hairline />
      {isGoing && (
        <View style={[styles.line, styles.goesTo]}>
          <AdaptorText style={styles.note}>寄往</AdaptorText>
          <AdaptorText asWritten style={styles.place}>
            {`${address.addressUserName}　${placeOf(address)}`}
          </AdaptorText>
        </View>
      )}
      {cameBack > 0 && (
        <Press style={styles.line} onPress={() => void gotoCheck('bill')}>
          <AdaptorText style={styles.note}>
            {isSoldOut ? `付款时已经卖完，${coinText(cameBack)}已退回您的余额` : `${coinText(cameBack)}已退回您的余额`}
          </AdaptorText>
          <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>账单</AdaptorText>
        </Press>
      )}
      {note !== '' && (
        <Press style={styles.line} onPress={() => copyText(note).then(() => Toast.show('已复制物流信息'))}>
          <AdaptorText style={styles.note}>{note}</AdaptorText>
          <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>复制</AdaptorText>
        </Press>
      )}
      {wayBack && <WayBack ordersId={ordersId} {...wayBack} onMoved={onMoved} />}
      <View style={[styles.line, styles.end]}>
        <View style={styles.sum}>
          <AdaptorText style={styles.note}>{sums[state] ?? '实付'}</AdaptorText>
          {isCoins ? <Price coins={tenthsOf(ordersPayPrice)} /> : <Price yuan={ordersPayPrice} />}
        </View>
        <View style={styles.acts}>
          {!isOver && !wayBack && refund && <Refund orderId={ordersId} state={refund} onAsked={onMoved} />}
          {state === 'open' && <Unpaid ordersId={ordersId} onMoved={onMoved} onPaid={onPaid} />}
          {state === 'sent' && !wayBack?.sentBack && (
            <Button small kind="soft" onPress={() => receive(order, onMoved)}>
              确认收货
            </Button>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * Built from the order's own wayBack without null, so this part can be rendered only where a
 * return exists.
 */
type WayBackProps = NonNullable<Order['wayBack']> & {ordersId: number; onMoved(): void};

/** Where the parcel goes back to, and whether it is on its way. */
function WayBack({ordersId, returnTo, sentBack, onMoved}: WayBackProps) {
  // A failed request ends here without a call to onMoved, so the order stays as it was shown. The
  // same request serves the first number and a later correction.
  const send = (note: string) =>
    void askShop('v2orders', 'sendBack', {ordersId, note}, {busy: true}).then(onMoved, () => {});
  // The field opens with the number sent earlier, if there is one, so that a correction starts
  // from it. The text is limited to 100 characters.
  const write = () =>
    BottomInputModal.show({
      title: '寄回的快递单号',
      placeholder: '快递公司和单号',
      defaultText: sentBack,
      inputMaxLength: 100,
      forceText: true,
      confirmText: '提交',
      onConfirm: send,
    });
  return (
    <>
      <Press style={styles.line} onPress={() => copyText(returnTo).then(() => Toast.show('已复制寄回地址'))}>
        <AdaptorText selectable style={styles.note}>{`请寄回：${returnTo}`}</AdaptorText>
        <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>复制</AdaptorText>
      </Press>
      <Press style={styles.line} onPress={write}>
        <AdaptorText style={styles.note}>
          {sentBack ? `已寄回，收到后退款：${sentBack}` : '寄出后，把快递单号告诉我们'}
        </AdaptorText>
        <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>{sentBack ? '更正' : '填写单号'}</AdaptorText>
      </Press>
    </>
  );
}

/**
 * Takes both callbacks from the card's props, so their types stay the same in both places.
 */
type UnpaidProps = Omit<Props, 'order'> & {ordersId: number};

/**
 * The two choices of an open order. Both end in onMoved, except when the user decides to keep the
 * order.
 */
const Unpaid = ({ordersId, onMoved, onPaid}: UnpaidProps) => (
  <>
    <Button small kind="plain" onPress={() => cancel(ordersId, onMoved)}>
      取消订单
    </Button>
    <Button
      small
      onPress={async () => {
        // Waits until paying has ended, in whichever way, and tells whether it succeeded.
        const isPaid = await payCheck({id: ordersId});
        // Runs for an unpaid order too, and before onPaid, so the owner hears of the change first
        // and of the success second.
        onMoved();
        if (isPaid) onPaid?.();
      }}
    >
      去支付
    </Button>
  </>
);

/**
 * Asks the user first, then the service.
 */
async function cancel(ordersId: number, onMoved: () => void) {
  const question = {title: '取消这个订单？', action: '取消订单', wayOut: '保留订单', danger: true};
  // Keeping the order sends nothing and leaves the owner undisturbed.
  if (!(await confirm(question))) return;
  // The failure is swallowed so that the next line still runs. Without the catch, a refused
  // request would end the function here.
  await askShop('v2orders', 'cancel', {ordersId}, {busy: true}).catch(() => {});
  // Reached after success and failure alike, unlike in receive, where a failure leaves the card as
  // it is.
  onMoved();
}

/**
 * Confirms that the goods have arrived. The card offers this for a sent order, as long as the user
 * has not sent the goods back.
 */
async function receive({ordersId, refund}: Order, onMoved: () => void) {
  // A refund still waiting is withdrawn by the confirmation, so the user is told before agreeing.
  // In any other case the text speaks of the comment that becomes possible.
  const content = refund === 'waiting' ? '确认收货后，退款申请随之撤回' : '确认收货后就可以评价了';
  const question = {title: '收到商品了吗？', content, action: '确认收货'};
  if (!(await confirm(question))) return;
  // Only a success reaches onMoved; a failure is dropped and the button remains for another try.
  await askShop('v2orders', 'confirm', {ordersId}, {busy: true}).then(onMoved, () => {});
}

/**
 * The comment button below an item of a received order. It opens the comment already written, or
 * else the sheet for writing one, which reports to onMoved once it is sent.
 */
function Said({item, onMoved}: {item: Item; onMoved(): void}) {
  const {saleId, alreadyComment} = item;
  const show = async () => {
    // The comment is fetched at the press, not with the order, so a long list of orders costs no
    // extra requests. A failure becomes undefined.
    const comment = await askShop('productComment', 'mine', {saleId}, {busy: true}).catch(() => undefined);
    // Covers both a failed request and an empty answer: no sheet opens.
    if (!comment) return;
    const sheet = (
      <Sheet title="我的评价" choices flush={false}>
        <View style={styles.said}>
          <CommentView comment={comment} />
        </View>
      </Sheet>
    );
    showSheet(sheet);
  };
  return (
    <View style={styles.comment}>
      {alreadyComment ? (
        <Button small kind="plain" onPress={show}>
          查看评价
        </Button>
      ) : (
        <Button small kind="soft" onPress={() => void showSheet(<CommentSheet item={item} onSent={onMoved} />)}>
          评价晒单
        </Button>
      )}
    </View>
  );
}

/**
 * In a line, note may shrink and act may not, so a long parcel note wraps while the word to press
 * beside it keeps its full width.
 */
const styles = StyleSheet.create({
  card: {margin: space.margin, marginBottom: 0, borderRadius: space.radius, backgroundColor: colours.card},
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: space.touch,
    paddingHorizontal: space.padding,
    paddingVertical: 8,
  },
  note: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
  act: {flexShrink: 0, fontSize: type.side, lineHeight: 20},
  goesTo: {alignItems: 'baseline', paddingTop: 12},
  place: {flex: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
  sum: {flexDirection: 'row', alignItems: 'baseline', gap: 6},
  // Large letters need a line for the sum, and another one for what can be done.
  end: {flexWrap: 'wrap'},
  acts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
  },
  comment: {alignItems: 'flex-end', paddingHorizontal: space.padding, paddingBottom: 12},
  said: {marginHorizontal: -space.padding},
});
