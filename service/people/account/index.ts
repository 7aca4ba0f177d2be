import type {Feature} from '../../ground/feature.ts';
import {seedMembers} from './seed.ts';
import {forgetUser} from './leaving.ts';
import {accountTables} from './tables.ts';

export {phoneNumber} from './accounts.ts';
export {avatarOf} from './avatar.ts';
export {type MemberName, memberId} from './seed.ts';
export {circleLevelOf, levelOf} from './levels.ts';
export {loginInfo} from './loginInfo.ts';
export {ThirdPlatform} from './third.ts';
export {whenSomebodyLeaves} from './leaving.ts';
export {checkInApp} from './ownership.ts';
export {createUser, seedUser, type Standing, type User, userOf} from './users.ts';

export const accounts: Feature = {tables: accountTables, seed: seedMembers, leave: forgetUser};
