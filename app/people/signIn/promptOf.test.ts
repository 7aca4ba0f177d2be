/*
 * Checks the sign-in prompt against a five-day table that pays on days 3 and 5 alone. From day 3,
 * signed, the search skips day 4 and says two more days.
 */
import {expect, test} from 'vitest';
import {promptOf} from './promptOf.ts';

const nothing = {dailyRewardArr: []};
const coins = (rewardNum: number) => ({dailyRewardArr: [{rewardNum, rewardName: '易币'}]});
const dayRewards = {day1: nothing, day2: nothing, day3: coins(1), day4: nothing, day5: coins(2)};

test.each([
  [{isSign: false, continueDay: 2}, '今天签到得 1 易币'],
  [{isSign: true, continueDay: 4}, '明天签到得 2 易币'],
  [{isSign: true, continueDay: 3}, '已连续签到 3 天，再签 2 天得 2 易币'],
  [{isSign: true, continueDay: 5}, '已连续签到 5 天，明天重新开始'],
])('the way to the next reward is counted from %o', (standing, text) => {
  expect(promptOf({...standing, dayRewards})).toBe(text);
});
