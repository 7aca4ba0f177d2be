import {voidBranches} from '../bazi/pairs.ts';
import {BRANCHES, lunarOf, lunarText, minuteText, type Moment, pairName, pillarsOf} from '../calendar/index.ts';
import {type QmKind, QmType, type Series, seriesOf} from './series.ts';
import {DOORS, GODS, LAID_STEMS, PALACE_OF_BRANCH, PALACES, RING, STARS} from './tables.ts';

export type Palace = {
  /** The stem that lies still. */
  earth: string;
  /** The stem that the star has brought; beside 天芮 also the stem of the centre. */
  heaven: string;
  star: string;
  door: string;
  god: string;
  isVoid?: boolean;
  isHorse?: boolean;
};

export type QimenGuaxiang = Series & {
  /** The leading star and gate. */
  chief: string;
  envoy: string;
  sizhuGan: string[];
  sizhuZhi: string[];
  sizhu: string;
  nongli: string;
  theTime: string;
  /** By their number, from 坎 on. */
  palaces: Palace[];
};

const CENTRE = 5;
/** Signs that fall on the centre stay here. */
const LODGING = 2;

export function castQimen(moment: Moment, kind: QmKind = QmType.SHI_JIA): QimenGuaxiang {
  const pillars = pillarsOf(moment);
  const series = seriesOf(kind, moment, pillars);
  const lead = {[QmType.SHI_JIA]: pillars.hour, [QmType.RI_JIA]: pillars.day, [QmType.YUE_JIA]: pillars.month}[kind];
  const names = [pillars.year, pillars.month, pillars.day, pillars.hour].map(pairName);
  return {
    ...series,
    ...turn(series, lead),
    sizhuGan: names.map(([gan]) => gan),
    sizhuZhi: names.map(([, zhi]) => zhi),
    sizhu: names.join(' '),
    nongli: lunarText(lunarOf(moment)),
    theTime: minuteText(moment),
  };
}

/** Lays the stems and turns stars, gates and spirits to where the leading pair of the chart has them. */
function turn({yang, ju}: Series, lead: number) {
  const step = yang ? 1 : -1;
  const stemAt = (palace: number) => LAID_STEMS[(step * (palace - ju) + 9) % 9];
  const palaceOf = (stem: string) => walk(ju, step * LAID_STEMS.indexOf(stem));

  const leader = LAID_STEMS[Math.floor(lead / 10)];
  const home = palaceOf(leader);
  const stem = pairName(lead)[0];
  const chiefAt = palaceOf(stem === '甲' ? leader : stem);
  const envoyAt = walk(home, step * (lead % 10));
  const stars = turnRing(home, chiefAt);
  const doors = turnRing(home, envoyAt);
  const first = placeOf(chiefAt);

  const palaces = PALACES.map((_, index): Palace => {
    const palace = index + 1;
    const earth = stemAt(palace);
    if (palace === CENTRE) return {earth, heaven: '', star: '', door: '', god: ''};
    const from = stars(palace);
    return {
      earth,
      heaven: stemAt(from) + (from === LODGING ? stemAt(CENTRE) : ''),
      star: STARS[from - 1],
      door: DOORS[doors(palace) - 1],
      god: GODS[(step * (placeOf(palace) - first) + 8) % 8],
    };
  });
  for (const branch of voidBranches(lead)) palaces[PALACE_OF_BRANCH[BRANCHES.indexOf(branch)] - 1].isVoid = true;
  // The horse stands across from the first branch of the three that belong together.
  const horse = [2, 11, 8, 5][lead % 4];
  palaces[PALACE_OF_BRANCH[horse] - 1].isHorse = true;
  return {chief: STARS[home - 1], envoy: DOORS[lodged(home) - 1], palaces};
}

const lodged = (palace: number) => (palace === CENTRE ? LODGING : palace);
const placeOf = (palace: number) => RING.indexOf(lodged(palace));

/** Goes through the palaces by their numbers. */
const walk = (from: number, steps: number) => ((from - 1 + steps + 18) % 9) + 1;

/** The whole ring turns until what is at home in `from` stands in `to`: tells whose home is now above a palace. */
function turnRing(from: number, to: number) {
  const turned = placeOf(to) - placeOf(from);
  return (palace: number) => RING[(placeOf(palace) - turned + 8) % 8];
}
