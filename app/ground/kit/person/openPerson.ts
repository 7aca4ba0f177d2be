import {leadTo} from '../../shell/powers.ts';

/** Ids of 1 and below stand for guests, for those who hide, and for the service itself. */
export const isSomebody = (userId: number | undefined): userId is number => (userId ?? 0) > 1;

/** Their page belongs to a feature that stands on this one. */
export const openPerson = (userId: number) => leadTo('UserDataPage', {userId});
