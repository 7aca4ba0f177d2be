/** How the dead are, and how long somebody lives: no chart may answer it, and no category stands for it. */
export const [DEPARTED, LIFESPAN] = [2805, 2806];

/** The categories that questions are told apart by, and what is beyond them. Those of love stand for men and women. */
export const MATTERS = [
  101, 102, 103, 104, 105, 301, 302, 303, 304, 305, 306, 401, 402, 403, 404, 405, 501, 502, 503, 601, 602, 603, 604,
  605, 701, 702, 703, 704, 801, 802, 901, 902, 903, 1001, 1002, 1003, 1101, 1102, 1103, 1201, 1202, 1203, 1301, 1302,
  1303, 1501, 1502, 1503, 1601, 1602, 1701, 1702, 1703, 1801, 1802, 1803, 1804, 2501, 2502, 2503, 2504, 2601, 2602,
  2603, 2604, 2701, 2702, 2703, 2801, 2802, 2803, 2804, 2805, 2806,
] as const;

/** `calm` where nobody needs help. */
export const NEEDS = [
  'calm',
  'despair',
  'violence',
  'child',
  'emergency',
  'missing',
  'swindle',
  'gambling',
  'harm',
] as const;
