import {Platform} from 'react-native';
import {Toast} from '../../ground/kit/Toast.tsx';
import {COINS, laterEnd, PayPageStore, waitForPayment} from '../../money/payments/index.ts';
import type {CourseDetails} from './records.ts';

const busType = 'CourseBus';
const productType = 'Course';

/** Phones with a store of their own pay what is seen in the app with coins alone. */
const appointPayMethodKeys = Platform.OS === 'ios' ? [COINS] : undefined;

/** `why` says what came of it where the course wasn't bought, and is empty where the buyer changed their mind. Without it nothing is to be shown. */
type Bought = {isBought: boolean; why?: string};

/** The purchase of one course. */
export class CoursePayVm {
  readonly course: Pick<CourseDetails, 'topicId' | 'title' | 'price'>;
  /** What it costs in each way to pay, and which of them is chosen. */
  readonly ways: PayPageStore;

  constructor(course: CoursePayVm['course']) {
    this.course = course;
    const payData = {orderName: course.title, orderPrice: course.price};
    this.ways = new PayPageStore({busType, productType, payData, appointPayMethodKeys});
  }

  /** Asks on for an unclear payment until the page is `left`. */
  async pay(left: AbortSignal): Promise<Bought> {
    const {topicId} = this.course;
    // If the app ends before the payment is confirmed, the next start leads back to the course.
    const paid = await this.ways.pay({topicId, gotoPageName: 'courseDetails', gotoPageData: {topicId}});
    const end = paid.end === 'open' ? await waitForPayment(paid.orderId) : paid;
    if (end?.end === 'paid') return {isBought: true};
    if (end) return {isBought: false, why: end.end === 'cancelled' ? '' : end.word || '支付失败'};
    // A buyer who doesn't want to look on goes on with the preview, or pays in another way: only success is news to them.
    Toast.show('支付结果确认中，到账后课程会自动打开');
    const later = paid.end === 'open' && paid.orderId ? await laterEnd(paid.orderId, left) : undefined;
    return {isBought: later?.end === 'paid'};
  }
}
