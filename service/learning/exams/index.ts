import {type Feature, forgetRows} from '../../ground/feature.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {examDesk} from './desk.ts';
import {closeOverdue, returnTries} from './sheets.ts';
import {examTables} from './tables.ts';

export {entering} from './entering.ts';
export {examAction} from './examAction.ts';
export {userExamPapers} from './results.ts';
export {levelExam, levelList} from './tickets.ts';

export const exams: Feature = {
  tables: examTables,
  desk: examDesk,
  leave(context) {
    const {db, userId} = context;
    db.run('DELETE FROM examJury WHERE sheetId IN (SELECT id FROM examSheet WHERE userId = ?)', userId);
    forgetRows('examTicket', 'examSheet')(context);
  },
  jobs: {
    examOver: ({userId}: {userId: number}, context: JobContext) => closeOverdue(context, userId),
    returnTries: (tried, context) => returnTries(context, tried),
  },
};
