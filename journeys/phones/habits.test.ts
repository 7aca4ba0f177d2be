/*
 * Checks three habits of the iOS app on one simulated phone: a pressed notice opens its topic, the
 * foot of a page follows the keyboard, and an exam asks before it closes. The tests share one
 * screen, and the first reads it as it stands after the start, so it has to run before the others
 * open pages.
 */
import {expect, test} from 'vitest';
import {startPhone} from './startPhone.ts';

const phone = await startPhone('ios', 'zh_CN', {msgId: 1, pageName: 'topic', topicId: 1});
const {screen} = phone;

test('a notice that has started the app opens what it tells of', () =>
  expect(screen.words()).toContain('第一次起卦，先把问题问对'));

test('the main button stands on the keyboard, which makes room for a dialog', async () => {
  await phone.open('feedbackPage');
  const footer = () => screen.find(({props}) => props.borderTopWidth === 1 && props.paddingBottom).props.paddingBottom;
  expect(footer()).toBe(34);
  screen.startWriting(screen.find(({viewName}) => /TextInput/.test(viewName)));
  await phone.rest();
  // Writing takes the footer's padding from 34 down to 8; the dialog further on has to bring it
  // back to 34.
  expect(footer()).toBe(8);
  // A waiting sign leaves the keyboard alone, and stands in the middle of what is left.
  const waiting = phone.module('PublicState').PublicState;
  waiting.showState();
  await phone.rest();
  screen.find(({props}) => props.accessibilityViewIsModal && props.paddingBottom === 336);
  waiting.closeState();
  void phone.module('confirm').confirm({title: '删除？', action: '删除'});
  await phone.rest();
  expect(footer()).toBe(34);
  screen.find(({props}) => props.accessibilityLabel === '删除？');
});

test('an exam asks before it is swiped away', async () => {
  await phone.open('examPage');
  const page = screen.find(({viewName}) => viewName === 'RNSScreen');
  expect(page.props.preventNativeDismiss).toBe(true);
  screen.tell(page, 'topNativeDismissCancelled', {dismissCount: 1});
  await phone.rest();
  screen.find(({props}) => props.accessibilityLabel === '先离开？');
  expect(screen.words()).toContain('下一题');
  // Going back from code isn't held up by the open question.
  phone.module('router').router.goBack();
  await phone.rest();
  expect(screen.words()).not.toContain('下一题');
});
