/*
 * Runs the desk as a process of its own on a new folder without a key, so that it gives up before
 * it asks the network. Taking away first the note and then the lock leads through its three
 * messages.
 */
import {spawnSync} from 'node:child_process';
import {mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {expect, test} from 'vitest';
import {lockFolder, UPDATE_UNDER_WAY} from '../service/ground/database.ts';

test('the desk says how far an update is, and that nothing runs once it was killed', () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
  const note = join(dataDir, UPDATE_UNDER_WAY);
  writeFileSync(note, '9/17 questions, 70 %');
  const desk = () =>
    spawnSync(process.execPath, [join(import.meta.dirname, 'desk.ts')], {
      env: {...process.env, DATA_DIR: dataDir},
      encoding: 'utf8',
    }).stderr;
  const unlock = lockFolder(dataDir);
  expect(desk()).toContain('9/17 questions, 70 %');
  rmSync(note);
  expect(desk()).toContain('服务正在启动');
  unlock();
  expect(desk()).toContain('没有找到服务');
});
