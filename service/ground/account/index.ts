import type {Feature} from '../feature.ts';
import {avatarOf} from './avatar.ts';
import {seedMembers} from './seed.ts';
import {accountTables} from './tables.ts';

export {type Emblem, type Face, faceOf, facesOf, rememberFaces} from './faces.ts';
export {phoneNumber} from './accounts.ts';
export {BANNED, firstName, NAME_FAULTS, nameFault} from './names.ts';
export {type MemberName, memberId, missing, seedEach} from './seed.ts';
export {circleLevelOf, levelOf} from './levels.ts';
export {LEAST_CHARTS} from './zyData.ts';
export {loginInfo} from './loginInfo.ts';
export {countsLateZi, settings, userSetting} from './settings.ts';
export {isStopped, liftStop, type Stop, stopAccount, stopped, whenSomebodyIsStopped} from './stopping.ts';
export {ThirdPlatform} from './third.ts';
export {
  deleteAccount,
  hasLeft,
  isDeletedByDesk,
  LEFT,
  leftAmong,
  OF_THE_LEFT,
  tiesOf,
  whenSomebodyLeaves,
} from './leaving.ts';
export {giveNumber} from './holders.ts';
export {UNSOLVED} from './puzzle.ts';
export {checkInApp} from './ownership.ts';
export {createUser, seedUser, type Standing, standingOf, userOf} from './users.ts';

export const accounts: Feature = {
  tables: accountTables,
  routes(site) {
    site.pictures('avatar', avatarOf);
    // Phones look for the pictures of users in a folder of their own.
    site.pictures('images/avatar/avatar', avatarOf);
  },
  seed: seedMembers,
};
