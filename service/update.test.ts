import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, onTestFinished, test} from 'vitest';
import {features} from './features.ts';
import {Database} from './ground/database.ts';
import {jobTables} from './ground/jobs.ts';
import {KeptReply, replyTables} from './ground/replies.ts';
import {searchTables} from './ground/search.ts';
import {sessionTables} from './ground/sessions.ts';
import {fillTables, type Given, tablesOf} from './testing/fillTables.ts';
import {testService} from './testing/service.ts';

/**
 * The version that running communities come from: how many steps of each feature's tables it had, as its table `migration` says. Each
 * new version puts those of the last one here.
 */
const BEFORE =
  'sessions 2, replies 2, jobs 1, search 1, ledger 1, accounts 6, files 1, notices 2, adverts 1, messages 2, ' +
  'weChat 1, coupons 2, orders 5, awards 1, rewards 2, wallet 2, vip 2, levels 1, exams 2, realName 2, ' +
  'applications 1, shop 10, identity 1, errorLog 1, charts 4, offers 4, hall 2, consultations 1, questions 6, ' +
  'reports 1, fortunes 1, judgements 1, asking 1, cases 3, mine 1, quickTest 1, campaigns 1, honesty 1, ' +
  'rankings 1, profiles 2, settings 1, feedback 1, invitations 2, signIn 1, installs 1, forum 3, circleTasks 2, ' +
  'apps 1';
const stepsBefore = (feature: string) => Number(BEFORE.match(new RegExp(`\\b${feature} (\\d+)`))?.[1] ?? 0);

/** What later steps have taken out for good reasons, which stand there, and count anew. */
const COUNTED_ANEW = ['campaignRewardCount', 'campaignTopic', 'counted'];

const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(dataDir, {recursive: true}));

const SOMEBODY = 7_654_321;

/** Each reference leads to the only row of its table. */
const references = (db: Database): Given =>
  Object.fromEntries(
    db
      .all<{place: string; parent: string; type: string}>(
        `SELECT child.name || '.' || link."from" AS place, link."table" || '.' || parent.name AS parent, parent.type
         FROM sqlite_schema AS child JOIN pragma_foreign_key_list(child.name) AS link
         JOIN pragma_table_info(link."table") AS parent ON parent.name = link."to" OR (link."to" IS NULL AND parent.pk)`,
      )
      .map(({place, parent, type}) => [place, type === 'INTEGER' ? SOMEBODY : `"~${parent}~"`]),
  );

test('an update loses nothing that a community has, nor which requests it has answered', async () => {
  const old = new Database(join(dataDir, 'ruvazu.db'));
  const ground = {sessions: sessionTables, replies: replyTables, jobs: jobTables, search: searchTables};
  const tables = Object.entries(features).map(([name, feature]) => [name, feature.tables] as const);
  for (const [name, steps] of [...Object.entries(ground), ...tables])
    old.migrate(name, steps.slice(0, stepsBefore(name)));
  fillTables(old, SOMEBODY, {...references(old), 'recommendedSale.isSettled': 0});
  new KeptReply(old, 'thank', 'phone').write('thanked');
  const kept = [...tablesOf(old).keys()];
  old.close();

  const {db, service} = await testService({dataDir});
  onTestFinished(service.stop);
  expect(new KeptReply(db, 'thank', 'phone').read()).toBe('thanked');
  expect(kept.filter(table => !db.get(`SELECT 1 FROM ${table}`))).toEqual(COUNTED_ANEW);
  // The share of a master whose parcel was on its way.
  expect(db.get('SELECT name, amount FROM owed')).toEqual({name: `recommended sale ${SOMEBODY}`, amount: 1});
});
