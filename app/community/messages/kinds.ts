/*
 * Decides which messages the app accepts and to which of the three system lists one belongs.
 * Everything rests on number lists in `Config`, which are read at each call, and on one rule for
 * them: an empty list or a 0 takes all, negative numbers exclude, and otherwise only listed
 * numbers count.
 */
import {Config} from './Config.ts';

export const SYSTEM_NEWS_STATE = {system: 'system', invite: 'invite', reward: 'reward'} as const;
export type SystemNewsState = keyof typeof SYSTEM_NEWS_STATE;

/** Whether a list of kinds wants this one, as the service and the tables read such lists. */
function covers(list: readonly number[], kind: number) {
  if (!list.length || list.includes(0)) return true;
  // With [-5], 5 is refused and 6 is taken. Positive numbers beside a negative one have no effect.
  const excluded = list.filter(each => each < 0);
  return excluded.length ? !excluded.includes(-kind) : list.includes(kind);
}

export const isSystemPm = (awakeningType: number) => awakeningType === Config.newsConfig.systemType1;
export const isInviteSystemPm = (awakeningType2: number) => covers(Config.newsConfig.invitePmType2, awakeningType2);
const isRewardSystemPm = (awakeningType2: number) => covers(Config.newsConfig.rewardPmType2, awakeningType2);

export function stateOf(awakeningType2: number): SystemNewsState {
  // Invitations are asked for first, so a kind in both lists counts as one.
  if (isInviteSystemPm(awakeningType2)) return 'invite';
  return isRewardSystemPm(awakeningType2) ? 'reward' : 'system';
}

export const getSystemNewsAwakeningType2 = (state: SystemNewsState) => Config.newsConfig[`${state}PmType2`];

export const isCanReceiveApp = (appId: number) => covers(Config.newsConfig.appIds, appId);

export function isCanReceiveType(awakeningType: number, awakeningType2: number) {
  const {newsList, zyCircleNewsList} = Config.newsConfig;
  const entries = [...newsList, ...zyCircleNewsList].flatMap(entry =>
    Object.entries(entry).map(([kind, list]) => ({kind: Number(kind), list})),
  );
  const kinds = entries.map(({kind}) => kind);
  if (kinds.includes(0)) return true;
  if (kinds.some(kind => kind < 0)) {
    // With {'-3': [5]}, kind 3 with 5 is refused, while 3 with 6 and all other kinds arrive.
    const own = entries.filter(({kind}) => kind === -awakeningType);
    return !own.length || own.some(({list}) => !covers(list, awakeningType2));
  }
  return entries.some(({kind, list}) => kind === awakeningType && covers(list, awakeningType2));
}
