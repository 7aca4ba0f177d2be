/** The types of charts, as the app numbers them. */
export const LIUYAO = 0;
export const FOUR_PILLARS = 1;
export const PICTURES = 2;
export const ZIWEI = 3;
export const QIMEN = 5;

export const isOfBirth = ({paiPanTypeId}: {paiPanTypeId: number}) =>
  paiPanTypeId === FOUR_PILLARS || paiPanTypeId === ZIWEI;
