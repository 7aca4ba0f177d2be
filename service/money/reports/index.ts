import type {Feature} from '../../ground/feature.ts';
import {writeReport} from './report.ts';
import {reportTables} from './tables.ts';

export {exclusiveReport, ExclusiveReportAction} from './actions.ts';
export {reportForSale} from './report.ts';

export const reports: Feature = {
  tables: reportTables,
  jobs: {writeReport},
  leave: ({db, userId}) =>
    void db.run('DELETE FROM report WHERE chartId IN (SELECT id FROM chart WHERE userId = ?)', userId),
};
