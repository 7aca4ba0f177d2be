/** Palaces by their number less one, as the magic square counts them. The centre has no sign of its own. */
export const PALACES = ['坎', '坤', '震', '巽', '', '乾', '兑', '艮', '离'];

/** The eight outer palaces as the compass goes round, clockwise from the north. */
export const RING = [1, 8, 3, 4, 9, 2, 7, 6];

/** Each at its home, by palace. */
export const STARS = ['天蓬', '天芮', '天冲', '天辅', '天禽', '天心', '天柱', '天任', '天英'];
export const DOORS = ['休门', '死门', '伤门', '杜门', '', '开门', '惊门', '生门', '景门'];

/** In their order from the chief on. */
export const GODS = ['值符', '腾蛇', '太阴', '六合', '白虎', '玄武', '九地', '九天'];

/** The stems in the order in which they are laid. The first six also hide the leader 甲 of each ten pairs. */
export const LAID_STEMS = '戊己庚辛壬癸丁丙乙';

/** The palace of each branch. */
export const PALACE_OF_BRANCH = [1, 8, 8, 3, 4, 4, 9, 2, 2, 7, 6, 6];

/** The numbers of the upper, middle and lower third of each solar term. Those of the waxing half come first. */
export const NUMBERS: Record<string, string> = {
  冬至: '174',
  小寒: '285',
  大寒: '396',
  立春: '852',
  雨水: '963',
  惊蛰: '174',
  春分: '396',
  清明: '417',
  谷雨: '528',
  立夏: '417',
  小满: '528',
  芒种: '639',
  夏至: '936',
  小暑: '825',
  大暑: '714',
  立秋: '258',
  处暑: '147',
  白露: '936',
  秋分: '714',
  寒露: '693',
  霜降: '582',
  立冬: '693',
  小雪: '582',
  大雪: '471',
};

/** For charts of a day: each number holds for the sixty days from the 甲子 day next to its term. */
export const NUMBERS_OF_DAYS: Record<string, {yang: boolean; ju: number}> = {
  冬至: {yang: true, ju: 1},
  雨水: {yang: true, ju: 7},
  谷雨: {yang: true, ju: 4},
  夏至: {yang: false, ju: 9},
  处暑: {yang: false, ju: 3},
  霜降: {yang: false, ju: 6},
};
