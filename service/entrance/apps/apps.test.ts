import {mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {testService} from '../../testing/service.ts';

const {as, desk} = await testService();
const folder = mkdtempSync(join(tmpdir(), 'apps-'));
afterAll(() => rmSync(folder, {recursive: true}));

const app = {
  appName: '八字',
  downloadUrl: 'https://example.com/bz.apk',
  MD5Code: 'a'.repeat(32),
  downloadPageUrl: 'https://example.com',
};
const publish = (about: object) => {
  const file = join(folder, 'app.json');
  writeFileSync(file, JSON.stringify(about));
  desk(`apps publish ${file}`);
};

test('an app that others could exchange on its way to a phone is not recommended', async () => {
  expect(() => publish({...app, downloadUrl: 'http://example.com/bz.apk'})).toThrow('downloadUrl');
  expect(() => publish({...app, MD5Code: ''})).toThrow('MD5Code');
  publish(app);
  const {recommends} = await as('', 'publicDown/getAppList');
  expect(recommends).toMatchObject([app]);
});
