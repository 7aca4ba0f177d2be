import type {Feature} from '../../ground/feature.ts';
import {accusationDesk} from './accusations.ts';
import {profileDesk} from './masterProfile.ts';
import {seedProfiles} from './seed.ts';
import {profileTables} from './tables.ts';

export {accusationDovaroZevAction} from './accusations.ts';
export {easyAttention} from './easyAttention.ts';
export {masterProfile, MOST_TYPES, publishProfile, updateWorkYear} from './masterProfile.ts';
export {getOpenUserListWithWeek} from './openMasters.ts';
export {isUserDefaultName, payToUpdateNickname, personalData} from './personalData.ts';
export {getUserData, userData} from './userData.ts';

export const profiles: Feature = {
  tables: profileTables,
  seed: seedProfiles,
  desk: {...profileDesk, ...accusationDesk},
  leave({db, userId}) {
    db.run('DELETE FROM masterProfile WHERE userId = ?', userId);
    db.run('DELETE FROM goodType WHERE userId = ?', userId);
  },
};
