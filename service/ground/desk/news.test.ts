import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test, vi} from 'vitest';
import {MINUTE} from '../limits.ts';
import {testService} from '../../testing/service.ts';
import {tellOperator} from './news.ts';

const {service, as} = await testService();
const folder = mkdtempSync(join(tmpdir(), 'desk-'));
afterAll(() => rmSync(folder, {recursive: true}));
const heard = () => readFileSync(join(folder, 'heard'), {encoding: 'utf8', flag: 'a+'});

test('a command hears once of what has come, and runs nothing that somebody has written', async () => {
  vi.stubEnv('DESK_NEWS', `cat >> ${join(folder, 'heard')}`);
  await as('', 'userFeedback/saveFeedback', {opinion: '登录不了', contact: 'lin@example.com'});
  for (const minutes of [6, 12]) await service.jobs.run(Date.now() + minutes * MINUTE);
  await expect.poll(heard).toBe('等待处理：意见反馈 1。用 npm run desk 查看。\n');

  const words = `$(touch ${folder}/run); "'\` 我不想活了`;
  tellOperator(service, words);
  await expect.poll(heard).toContain(words);
  expect(() => readFileSync(join(folder, 'run'))).toThrow();
});

test('a mail address gets the same as a letter', () => {
  vi.stubEnv('DESK_NEWS', 'me@example.com');
  tellOperator(service, '等待处理：举报 1');
  expect(service.outbox.sent.at(-1)).toMatchObject({channel: 'mail', to: 'me@example.com', text: '等待处理：举报 1'});
});
