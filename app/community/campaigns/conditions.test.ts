/*
 * Checks which lines conditionsOf gives, and in what order, against the real Chinese texts. Each
 * case lays its own fields over `open`, which sets no limits.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import type {Activity} from './campaign.ts';
import {conditionsOf} from './conditions.ts';
import {initCampaigns} from './index.ts';

// Both calls must come before the cases run, since initCampaigns registers the texts they compare.
await startApp();
initCampaigns();

const open = {range: 0, group: 0, minLength: 0, maxLength: 0, videoType: false, forum: ''};
/**
 * Without an offset the string is parsed as local time, and noon stays clear of midnight on either
 * side.
 */
const day = (date: string) => ({time: Date.parse(`${date}T12:00`)});

test.each([
  ['an article without any', {type: 'TOPIC'}, ['所有投稿都可参与']],
  ['a film without any', {type: 'VIDEO'}, ['投稿时间不限', '仅限单视频']],
  ['an article that is free', {type: 'TOPIC', group: 1}, ['投稿时间不限', '仅限免费视频']],
  [
    'a long article in one forum',
    {type: 'TOPIC', range: 3, minDate: day('2026-12-01'), minLength: 500, forum: ' 六爻 '},
    ['仅限2026-12-01后投稿', '文章字数 ≥ 500 字', '仅限六爻版块'],
  ],
  [
    'a film of ten minutes and more',
    {type: 'VIDEO', range: 1, minLength: 600},
    ['仅限活动期间投稿', '仅限视频长度≥10分钟', '仅限单视频'],
  ],
  [
    'a course of lessons between two lengths',
    {type: 'VIDEO', range: 1, minLength: 600, maxLength: 1800, videoType: true, group: 2},
    ['仅限活动期间投稿', '仅限30分钟≥视频长度≥10分钟', '仅限多视频', '仅限收费视频'],
  ],
])('conditions of %s', (_, more, lines) => {
  expect(conditionsOf({...open, ...more} as unknown as Activity)).toEqual(lines);
});
