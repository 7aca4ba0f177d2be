/*
 * Shows a sheet on which a course is paid for, and reports a purchase through `onBought`. Coins
 * are paid while the sheet stays open, and a failure is written into its footer. With other ways
 * the sheet closes first, payment goes on without it, and a new sheet opens if there is a reason
 * to show. All sheets of one purchase share the same pay model, which buyCourse makes.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import {PayButton, PayMethods} from '../../money/payments/index.ts';
import {CourseCover} from './CourseCover.tsx';
import {CoursePayVm} from './CoursePayVm.ts';
import type {CourseDetails} from './records.ts';

/**
 * `failure` is what an earlier attempt left behind; a first sheet has none.
 */
type Props = {vm: CoursePayVm; course: CourseDetails; left: AbortSignal; failure?: string; onBought(): void};

/** Buys a course where it is being watched, until that page is `left`. */
export const buyCourse = (course: CourseDetails, left: AbortSignal, onBought: () => void) =>
  open({course, left, onBought, vm: new CoursePayVm(course)});

const open = (props: Props) => void showSheet(<BuySheet {...props} />);

const BuySheet = observer(function BuySheet({failure: earlier = '', ...props}: Props) {
  const {vm, course, left, onBought} = props;
  const overlay = useOverlay();
  // The earlier words serve as the first value and are then replaced by this sheet's own attempts.
  const [failure, setFailure] = useState(earlier);
  const pay = async () => {
    setFailure('');
    // A payment service has a page of its own, which a sheet would cover. The sheet comes back if nothing was paid.
    if (!vm.ways.isCoins) return overlay.close(payElsewhere);
    // A missing reason becomes empty text, which brings back the ordinary note about refunds.
    const {isBought, why = ''} = await vm.pay(left);
    if (isBought) overlay.close(onBought);
    else setFailure(why);
  };
  // Runs after the sheet has closed, so it can't write into its state and hands the words to a new
  // sheet. Here a missing reason is kept apart from an empty one: with undefined nothing opens
  // again, with '' the sheet returns with its ordinary note.
  const payElsewhere = async () => {
    const {isBought, why} = await vm.pay(left);
    if (isBought) onBought();
    else if (why !== undefined) open({...props, failure: why});
  };
  return (
    <Sheet
      title="购买课程"
      footer={
        <>
          <AdaptorText style={[styles.note, failure !== '' && styles.failure]}>
            {failure || '只看过试看部分，7 天内可以退款'}
          </AdaptorText>
          <PayButton store={vm.ways} pay={pay} />
        </>
      }
    >
      <View style={styles.course}>
        <View style={styles.cover}>
          <CourseCover cover={course.coverImgs[0]} duration={course.duration} />
        </View>
        <View style={styles.words}>
          <AdaptorText byPeople numberOfLines={2} style={styles.title}>
            {course.title}
          </AdaptorText>
          <AdaptorText style={styles.about}>{`${course.sections} 课，买后一直可看`}</AdaptorText>
          {course.owned > 0 && (
            <AdaptorText style={styles.about}>{`已减去您拥有的 ${course.owned} 个视频`}</AdaptorText>
          )}
        </View>
        <Price yuan={course.price} size={type.title} />
      </View>
      <PayMethods store={vm.ways} />
    </Sheet>
  );
});

const styles = StyleSheet.create({
  course: {flexDirection: 'row', alignItems: 'center', gap: 12},
  cover: {width: 112, borderRadius: 8, overflow: 'hidden'},
  words: {flex: 1},
  title: {fontSize: type.body, lineHeight: 22, fontWeight: '600', color: colours.ink},
  about: {fontSize: type.side, lineHeight: 20, color: colours.faint},
  note: {paddingHorizontal: space.padding, fontSize: type.side, color: colours.soft, textAlign: 'center'},
  failure: {color: colours.red},
});
