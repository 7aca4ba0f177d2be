/*
 * Draws a single line for a thread whose meaning follows its lock. While labels are still locked,
 * a press opens a sheet with the price and the benefits, and the sheet's button goes on to
 * unlockReadings. Once none are left, the line offers to publish the question for nothing,
 * provided the lock carries a free offer. Otherwise nothing is drawn. The observer reads
 * thread.lock on each draw, so a new lock switches the line without any state of its own.
 */
import Eye from 'lucide-react-native/icons/eye';
import Handshake from 'lucide-react-native/icons/handshake';
import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import {observer} from 'mobx-react-lite';
import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {coinText, tenthsOf, yuanText} from '../../ground/kit/money.ts';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {ReadingLock} from './records.ts';
import type {Thread} from './Thread.ts';
import {publishForNothing, unlockReadings} from './unlockReadings.ts';

/**
 * Spreading undefined gives an empty object, so keys without values can be asked for with the key
 * alone.
 */
const text = (key: string, values?: object) => t(`bus.question.lock.${key}`, {...values});

/** The way to those readings that have to be paid for, and to what the payment has brought along. */
export const LockedReadings = observer(function LockedReadings({thread}: {thread: Thread}) {
  const {lock} = thread;
  // Locked labels come before the free offer, so both never show together. A missing lock and an
  // empty label list fall through alike. With two labels the line names the count 2 and both
  // labels, joined by 、.
  if (lock?.labels.length)
    return (
      <Line
        icon={LockKeyhole}
        words={text('more', {count: lock.labels.length, labels: lock.labels.join('、')})}
        act={text('open', {price: yuanText(lock.price)})}
        onPress={() => void showSheet(<LockSheet thread={thread} lock={lock} />)}
      />
    );
  // A free offer of 0 counts as none, just as a missing lock does.
  if (!lock?.freeOffer) return null;
  const reward = coinText(tenthsOf(lock.freeOffer));
  return (
    <Line
      icon={Handshake}
      words={text('freeOffer', {reward})}
      act={text('publish')}
      onPress={() => void publishForNothing(thread)}
    />
  );
});

type LineProps = {icon: ComponentType<any>; words: string; act: string; onPress(): void};

/**
 * The words take the room that the icon and the action leave, so a long list of labels wraps
 * instead of pushing the action out of the line.
 */
const Line = ({icon, words, act, onPress}: LineProps) => (
  <Press style={styles.line} onPress={onPress}>
    <Sign icon={icon} size={18} color={colours.accentStrong} />
    <AdaptorText style={styles.words}>{words}</AdaptorText>
    <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>{act}</AdaptorText>
  </Press>
);

/** Shows what one gets for it, before anything is paid. */
function LockSheet({thread, lock}: {thread: Thread; lock: ReadingLock}) {
  const overlay = useOverlay();
  // The sheet works from the lock it was opened with and hands that same object to unlockReadings,
  // so the price that was shown and the one passed on belong together.
  const {labels, price, originalPrice, offerAmount} = lock;
  // The former price appears just where it is higher: 6 against 9 shows both, 6 against 6 shows 6
  // alone. An offerAmount of 0 leaves out the second benefit. The payment is started from the
  // callback given to overlay.close, not beside it.
  return (
    <Sheet title={text('title')} choices flush={false}>
      <View style={styles.price}>
        <Disc icon={LockKeyhole} kind="accent" size={56} />
        <Price yuan={price} was={originalPrice > price ? originalPrice : undefined} size={type.greeting} />
        <AdaptorText style={styles.guide}>{text('guide')}</AdaptorText>
      </View>
      <Benefit icon={Eye}>{text('read', {count: labels.length, labels: labels.join('、')})}</Benefit>
      {offerAmount > 0 && (
        <Benefit icon={Handshake}>{text('convert', {reward: coinText(tenthsOf(offerAmount))})}</Benefit>
      )}
      <Button onPress={() => overlay.close(() => void unlockReadings(thread, lock))}>
        {text('pay', {price: yuanText(price)})}
      </Button>
    </Sheet>
  );
}

const Benefit = ({icon, children}: {icon: ComponentType<any>; children: string}) => (
  <View style={styles.benefit}>
    <Sign icon={icon} size={20} color={colours.accentStrong} />
    <AdaptorText style={styles.benefitText}>{children}</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 10,
    minHeight: space.row,
    paddingHorizontal: space.padding,
    paddingVertical: 10,
  },
  words: {flex: 1, fontSize: type.text, lineHeight: 21, color: colours.soft},
  act: {fontSize: type.text, fontWeight: '600'},
  price: {alignItems: 'center', gap: 8},
  guide: {fontSize: type.side, lineHeight: 19, textAlign: 'center', color: colours.soft},
  benefit: {flexDirection: 'row', gap: 10},
  benefitText: {flex: 1, fontSize: type.text, lineHeight: 21, color: colours.ink},
});
