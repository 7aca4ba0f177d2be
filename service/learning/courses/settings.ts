/** Seconds after which somebody has really watched. */
export const EFFECTIVE_TIME = 15;

const prices = [0, 6, 9, 12, 20, 30, 50, 99];

/** The settings of the app's pages about courses. Prices are in yuan; from the first level on each allows a master one more. */
const settings = {
  isShowCourse: true,
  /** Groups of those who see courses; without any everybody does. */
  groupIds: [] as number[],
  effectiveTime: EFFECTIVE_TIME,
  isHandleVideo: true,
  // The service hears of its films by itself.
  notifyUrl: '',
  showVideoAlbum: true,
  contributionMoney: prices.slice(0, 6),
  levelMoneyArray: [1, 2, 3, 4, 5, 6].map(level => ({moneys: prices.slice(0, level + 2)})),
};

/** The prices that a master of this level may ask, in yuan: nothing, or something between the second and the last of these. */
export const pricesOf = (level: number | null) =>
  settings.levelMoneyArray[Math.max(1, level ?? 1) - 1]?.moneys ?? settings.contributionMoney;

const folder = '/templates/v2/tpls/app/vellomarch/course/config';

export const courseDocuments = {
  [`${folder}/newConfig.json`]: () => settings,
  [`${folder}/newConfigIos.json`]: () => settings,
};
