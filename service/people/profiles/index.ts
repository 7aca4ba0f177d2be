import {type Feature, forgetRows} from '../../ground/feature.ts';
import {accusationDesk} from './accusations.ts';
import {erasingDesk} from './erasing.ts';
import {forgetFace} from './hidingFaces.ts';
import {profileDesk} from './masterProfile.ts';
import {seedProfiles} from './seed.ts';
import {profileTables} from './tables.ts';

export {accusationDovaroZevAction, provideReportable} from './accusations.ts';
export {hideFace, isFaceHidden, showFace} from './hidingFaces.ts';
export {easyAttention} from './easyAttention.ts';
export {masterProfile, MOST_TYPES, publishProfile, withdrawProfile, updateWorkYear} from './masterProfile.ts';
export {getOpenUserListWithWeek} from './openMasters.ts';
export {isUserDefaultName, payToUpdateNickname, personalData} from './personalData.ts';
export {answerReporters, chargeReported, UPHELD, whoReports} from './reports.ts';
export {getUserData, userData} from './userData.ts';

export const profiles: Feature = {
  tables: profileTables,
  seed: seedProfiles,
  desk: {...profileDesk, ...accusationDesk, ...erasingDesk},
  leave(context) {
    const {db, files, userId} = context;
    files.release(`avatar ${userId}`);
    forgetFace(db, userId);
    // The desk still has to look at what others have reported.
    db.run('DELETE FROM accusation WHERE reportedId = ? AND answer IS NOT NULL', userId);
    // What was decided about others can still be taken back.
    db.run(
      "UPDATE accusation SET content = '', reasons = '', cause = '' WHERE userId = ? AND answer IS NOT NULL",
      userId,
    );
    db.run('DELETE FROM accusation WHERE userId = ? AND answer IS NULL', userId);
    forgetRows('masterProfile', 'goodType', 'renaming')(context);
  },
};
