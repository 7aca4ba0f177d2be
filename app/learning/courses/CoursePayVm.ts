import {Platform} from 'react-native';
import {COINS, PayPageStore} from '../../money/payments/index.ts';
import {pay, PayResultCode} from '../../money/publicPay/index.ts';
import type {CourseDetails} from './records.ts';

const busType = 'CourseBus';
const productType = 'Course';

/** Phones with a store of their own pay what is seen in the app with coins alone. */
const appointPayMethodKeys = Platform.OS === 'ios' ? [COINS] : undefined;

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

  /** Nothing once the course is there, else why it came to nothing; empty where the buyer has changed their mind. */
  async pay() {
    const {topicId, title, price} = this.course;
    const words = {body: title, subject: title, orderName: title};
    const prices = {money: price, orderMoney: price, orderPrice: price};
    // Where the app ends before the payment is confirmed, the next start leads back to what was bought.
    const goTo = {gotoPageName: 'courseDetails', gotoPageData: {topicId}};
    const {code, message} = await pay({
      ...words,
      ...prices,
      ...goTo,
      busType,
      productType,
      topicId,
      payType: this.ways.method,
    });
    if (code === PayResultCode.SUCCESS) return undefined;
    return code === PayResultCode.CANCEL ? '' : message;
  }
}
