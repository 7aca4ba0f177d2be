/*
 * Checks the texts registered under `biz_ui` and the exactness of money sums.
 */
import {expect, test} from 'vitest';
import {I18n, t} from '../../shell/I18n.ts';
import {initBizUi} from './initBizUi.ts';
import {MoneyUtil} from './MoneyUtil.ts';

test('texts are read under their own name in each language', () => {
  initBizUi();
  // A second call must change nothing.
  initBizUi();
  expect(t('biz_ui.activity.details.title')).toBe('活动详情');
  expect(t('biz_ui.activity.range.between', {start: '一', end: '二'})).toBe('仅限一-二投稿');
  // State 1 has no text, so its key comes back.
  expect([1, 2, 3, 4].map(state => t(`biz_ui.activity.${state}`))).toEqual([
    'biz_ui.activity.1',
    '未开始',
    '进行中',
    '已结束',
  ]);
  I18n.switch('ja_JP');
  expect(t('biz_ui.submit')).toBe('送信');
  // The language is shared by the tests.
  I18n.switch('zh_CN');
});

// Plain 1.15 × 100 gives 114.99999999999999; whole digits give 11500 / 10² = 115.
test.each([
  [0.1, 3, 0.3],
  [1.15, 100, 115],
  [19.9, 0.85, 16.915],
  [1e-7, 3, 3e-7],
  [0, 5.5, 0],
])('%d × %d is %d to the digit', (a, b, product) => expect(MoneyUtil.accMul(a, b)).toBe(product));

test('a balance of 55 is 5.5 易币', () => expect(MoneyUtil.haoBiToYiBi(55)).toBe(5.5));
