import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomInputModal} from '../../ground/kit/BottomInputModal.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type Order, UserOrderStore} from '../payments/index.ts';

type State = NonNullable<Order['refund']>;

const words: Record<Exclude<State, 'open'>, string> = {
  waiting: '退款申请处理中',
  refused: '退款申请未通过',
  paid: '已退款',
};

/** By the number that the service gives them. */
const states = ['waiting', 'refused', 'paid'] as const;

type Props = {
  orderId: number;
  state: State;
  /** The coins that came back. */
  cameBack?: number;
  onAsked?(): void;
};

/** Lets the buyer ask for the money of an order, and tells what has become of that. */
export function Refund({orderId, state, cameBack, onAsked}: Props) {
  if (state !== 'open')
    return <AdaptorText style={styles.note}>{cameBack ? `已退回 ${coinText(cameBack)}` : words[state]}</AdaptorText>;
  const submit = async (reason: string) => {
    const options = {busy: true, reason: '登录后申请退款'};
    const answer = await ask('publicPay', 'applyRefund', {orderId, reason}, options).catch(() => undefined);
    if (!answer) return;
    // They may have asked on another phone, and have their answer.
    const present = states[answer.status];
    UserOrderStore.noteRefund(orderId, present);
    onAsked?.();
    Toast.show(present === 'waiting' ? '已提交，处理结果会发消息告诉您' : words[present]);
  };
  const begin = () =>
    BottomInputModal.show({
      title: '申请退款',
      secondTitle: '通过后，款项退回为易币，所购内容同时收回',
      placeholder: '退款原因',
      inputMultiline: true,
      inputMaxLength: 200,
      forceText: true,
      confirmText: '提交',
      onConfirm: reason => void submit(reason),
    });
  return (
    <Press reach={10} onPress={begin}>
      <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>申请退款</AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({note: {fontSize: type.side, lineHeight: 20, color: colours.soft}});
