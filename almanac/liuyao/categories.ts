/** Categories of questions by their numbers, first the levels that `typeData.ts` lists, then some of those within them. */
export const [CAREER, MEN, WOMEN, MONEY, CHILD, STUDY, ILLNESS] = [1, 2, 3, 4, 5, 6, 7];
export const [WEATHER, FORTUNE_OF_YEARS, FORTUNE_OF_DAYS, LAWSUIT, JOURNEY, LOST] = [8, 9, 10, 11, 12, 13];
export const [JOBS, AWAY, MESSAGES] = [15, 16, 17];
export const [HOUSE, NUMBERS, SHARES, NAMES, OTHER, PICTURES] = [18, 25, 26, 27, 28, 20001];
export const [CHILDREN, SURGERY, FAMILY, LOST_PET, SAFE, OUT_OF_TOUCH, OF_COMPANY, ANYTHING, OF_PEOPLE, OF_PETS] = [
  503, 702, 704, 1303, 1602, 1703, 2703, 2801, 2803, 2804,
];

/** Nothing that anybody has chosen tells what such a question is about. */
export const ANY_KIND = new Set([0, OTHER]);
