import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import sharp from 'sharp';
import {afterAll, expect, test} from 'vitest';
import {testService} from '../../testing/service.ts';

const folder = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(folder, {recursive: true}));
const {db, as, desk} = await testService({seed: true});

test('whatever a notice leads people to do is counted', async () => {
  const {id: businessUniqueKey} = db.get<{id: number}>('SELECT id FROM notice')!;
  for (const what of ['addShow', 'addClick', 'addGuidePaiPan', 'addGuideOffer'])
    await as('', `advertStatistic/${what}Statistic`, {businessUniqueKey, advType: 1});
  expect(db.get('SELECT * FROM advertCount')).toMatchObject({shown: 1, clicked: 1, cast: 1, offered: 1});
});

test('the operator says for whom an advert is, and publishes none that nobody would see', async () => {
  const path = join(folder, 'advert.png');
  await sharp({create: {width: 40, height: 20, channels: 3, background: '#246'}}).toFile(path);
  const publish = (note: string) => desk(`adverts publish ${note}`);
  publish(`${path}｜新课｜排盘页｜taskIndex｜2｜大师`);
  publish(`${path}｜任务｜排盘页`);
  expect(db.all('SELECT name, userType, weight FROM advert ORDER BY id DESC LIMIT 2')).toEqual([
    {name: '任务', userType: 0, weight: 1},
    {name: '新课', userType: 1, weight: 2},
  ]);
  expect(() => publish(`${path}｜新课｜排盘页｜taskIndex｜2｜谁`)).toThrow();
});
