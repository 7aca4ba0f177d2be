import {buyHere} from '../../money/payments/index.ts';
import {CourseCover} from './CourseCover.tsx';
import type {CourseDetails} from './records.ts';

/** Buys a course where it is being watched, until that page is `left`. */
export function buyCourse(course: CourseDetails, left: AbortSignal, onBought: () => void) {
  const {topicId, title, price, sections, owned, coverImgs, duration} = course;
  // If the app ends before the payment is confirmed, the next start leads back to the course.
  const goTo = {gotoPageName: 'courseDetails', gotoPageData: {topicId}};
  buyHere({
    busType: 'CourseBus',
    productType: 'Course',
    payData: {orderName: title, orderPrice: price, topicId, ...goTo},
    title: '购买课程',
    cover: <CourseCover cover={coverImgs[0]} duration={duration} />,
    about: [`${sections} 课，买后一直可看`, ...(owned ? [`已减去您拥有的 ${owned} 个视频`] : [])],
    note: '只看过试看部分，7 天内可以退款',
    later: '支付结果确认中，到账后课程会自动打开',
    left,
    onBought,
  });
}
