import {gotoNamed} from '../../ground/shell/powers.ts';

/** Their page belongs to a feature that stands on this one. */
export const openPerson = (userId: number) => void gotoNamed('UserDataPage', {userId}).catch(() => {});
