import {expect, test, vi} from 'vitest';
import {actions} from './actions.ts';
import {askAll} from './testing/crowd/askAll.ts';
import {testService} from './testing/service.ts';

// A query that reads a whole table is quick as long as there are ten rows in it. This test names such queries.

const {db} = await testService({seed: true});

/** Tables that stay small, because the operator fills them. All others grow with the people who come. */
const SMALL = new Set('advert campaign campaignReward course notice product recommendedApp'.split(' '));

test('no action reads a table from end to end that grows with the community', async () => {
  const asked = new Set<string>();
  const spies = (['get', 'all', 'allOnce', 'run'] as const).map(name => {
    const own = db[name].bind(db) as (sql: string, ...values: never[]) => never;
    return vi.spyOn(db, name).mockImplementation((sql: string, ...values: unknown[]) => {
      asked.add(sql);
      return own(sql, ...(values as never[]));
    });
  });
  const {chart, user, answer} = db.get<{chart: number; user: number; answer: number}>(
    'SELECT chart.id AS chart, chart.userId AS user, answer.id AS answer FROM answer JOIN chart ON chart.id = chartId',
  )!;
  const {topic, floor} = db.get<{topic: number; floor: number}>(
    'SELECT topicId AS topic, id AS floor FROM forumPost WHERE id IN (SELECT floorId FROM forumPost)',
  )!;
  const asking = {chart, answer, topic, floor, words: '回来'};
  const answered = await askAll(db, {user, ...asking});
  // Authors see more of what is theirs.
  const author = db.get<{userId: number}>('SELECT userId FROM course WHERE price > 0')!;
  await askAll(db, {user: author.userId, ...asking});
  for (const spy of spies) spy.mockRestore();
  expect(answered.length).toBeGreaterThan(Object.keys(actions).length);

  const scans = [...asked].flatMap(sql => {
    if (!/^\s*(SELECT|DELETE|UPDATE|INSERT[^(]*SELECT|WITH)/.test(sql)) return [];
    return db.allOnce<{detail: string}>(`EXPLAIN QUERY PLAN ${sql}`).flatMap(({detail}) => {
      // An index gives the rows in their order, and the query stops when it has enough of them.
      const [, table] = /^SCAN (\w+)$/.exec(detail) ?? [];
      const isTable = db.get("SELECT 1 FROM sqlite_master WHERE type = 'table' AND name = ?", table);
      return isTable && !SMALL.has(table) && !new RegExp(`AS ${table}\\b`).test(sql) ? [`${table}: ${sql}`] : [];
    });
  });
  expect(scans).toEqual([]);
});
