import {mkdirSync, rmSync, writeFileSync} from 'node:fs';
import {join, relative} from 'node:path';
import type {BrowserContext} from 'playwright-core';
import type {TestContext} from 'vitest';
import {root} from '../scripts/build.ts';

const folder = join(root, '.build/failed');

/** As much of a phone's words as a failure's message repeats. */
const SAID = 3000;

/**
 * Keeps what each phone shows, as a picture and in words, and says in the failure's message where. The words begin there, too: the
 * files of another machine are soon gone.
 */
export async function keepSight({task}: TestContext, contexts: BrowserContext[]) {
  const file = task.file.name.replace(/^.*\/|\.test\.ts$/g, '');
  const failure = task.result?.errors?.[0];
  const place = join(folder, `${file} ${task.name.replace(/[^\p{L}\p{N}]+/gu, ' ').slice(0, 60)}`);
  // What an earlier run saw would mislead.
  rmSync(place, {recursive: true, force: true});
  if (!failure) return;
  mkdirSync(place, {recursive: true});
  failure.message += `\nWhat the phones showed then: ${relative(root, place)}`;
  for (const [index, page] of contexts.flatMap(context => context.pages()).entries()) {
    const name = join(place, String(index + 1));
    const words = await page.locator('body').ariaSnapshot({timeout: 5000}).catch(String);
    writeFileSync(`${name}.txt`, `${page.url()}\n${words}\n`);
    failure.message += `\n${index + 1}: ${page.url()}\n${words.slice(0, SAID)}`;
    await page.screenshot({path: `${name}.png`, timeout: 5000}).catch(() => {});
  }
}
