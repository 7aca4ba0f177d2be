import {leastLevel, offerLevels} from './prices.ts';
import {levelOf} from '../../ground/account/index.ts';

const TOP = 6;
/** Masters of this level and above read the papers of those who want to get there. */
export const LEAST_JUROR = 4;
/** Experience at which the next exam is suggested, by level. Nobody has to wait for it. */
const EXPERIENCE = [0, 0, 500, 1000, 2000, 4000, 8000];

type Right = {name: string; note: string; from: number};

/** What a master may do, and from which level on. */
function rights(): Right[] {
  const byLevel = Map.groupBy(offerLevels, ({priceLevel}) => leastLevel(priceLevel));
  return [
    {name: '接受求测人指定', note: '求测人可以点名请您解读，诚信分需达到要求', from: leastLevel(1)},
    ...[...byLevel].map(([from, offers]) => ({
      name: `领取 ${offers.map(({money}) => money).join('、')} 元的悬赏`,
      note: `每份解读至少 ${offers.map(({leastWords}) => leastWords).join('、')} 字`,
      from,
    })),
    {name: '担任认证评委', note: '评阅同级及以下的认证试卷，给出分数和评语', from: LEAST_JUROR},
  ];
}

type Level = {level: number; name: string; minExperience: number};

export const ladder = (): Level[] =>
  Array.from({length: TOP}, (_, index) => ({
    level: index + 1,
    name: levelOf(index + 1)!.levelName,
    minExperience: EXPERIENCE[index + 1],
  }));

export const rightsOf = (level: number) => rights().map(right => ({...right, isHeld: right.from <= level}));
