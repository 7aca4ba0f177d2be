import type {Reply} from '../../ground/network/contract.ts';

export type SignInfo = Pick<Reply<'signAction', 'getSignInfo'>, 'dayRewards' | 'continueDay' | 'isSign'>;

/** The reward of a day; empty if it brings nothing. */
export function rewardOf({dayRewards}: SignInfo, day: number) {
  const reward = dayRewards[`day${day}`]?.dailyRewardArr.at(-1);
  return reward ? `${reward.rewardNum} ${reward.rewardName}` : '';
}

/** How far it is to the next reward. */
export function promptOf(info: SignInfo) {
  const {continueDay, isSign, dayRewards} = info;
  const days = Object.keys(dayRewards).length;
  let next = continueDay + 1;
  while (next <= days && !rewardOf(info, next)) next++;
  if (next > days) return `已连续签到 ${continueDay} 天，明天重新开始`;
  const ahead = next - continueDay;
  if (ahead === 1) return `${isSign ? '明天' : '今天'}签到得 ${rewardOf(info, next)}`;
  return `已连续签到 ${continueDay} 天，再签 ${ahead} 天得 ${rewardOf(info, next)}`;
}
