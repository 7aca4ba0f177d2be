import {mkdtempSync, readdirSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {extname, join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {features} from './features.ts';
import type {Kinds} from './ground/desk/index.ts';
import {Refusal} from './ground/refusal.ts';
import {fillDesk} from './testing/fillDesk.ts';
import {testService} from './testing/service.ts';

const folder = mkdtempSync(join(tmpdir(), 'undoing-'));
afterAll(() => rmSync(folder, {recursive: true}));
const dataDir = join(folder, 'data');
const community = await testService({seed: true, dataDir});
const {db, desk} = community;
const picture = await fillDesk(community, folder);
const kinds: Kinds = Object.assign({}, ...Object.values(features).map(feature => feature.desk));

/** Some kinds show nothing unless they are asked for somebody or something. */
const LISTS = ['', ' done', ' 陆怀舟', ' 铜钱'];

/** What the desk shows; nothing where it has no such list. */
function shown(words: string) {
  try {
    return desk(words);
  } catch (error) {
    if (error instanceof Refusal) return '';
    throw error;
  }
}

/** The commands that it names there, as they stand. */
const offered = (words: string) =>
  [...shown(words).matchAll(/→ npm run desk (\S+-\S+ .+?) ——/g)].map(([, command]) =>
    command.replace('图片路径', picture),
  );

/** What can be exactly as it was. Elsewhere somebody has been told, paid or let in meanwhile. */
const OFFERED = /^(goods|products|profiles) /;
const onOffer = () =>
  ['* FROM goods', '* FROM product', 'profile FROM masterProfile'].map(sql => db.all(`SELECT ${sql}`));

test('whatever the desk offers can be done, and taken back as it says, unless it has said that nothing does', () => {
  const files = () => readdirSync(join(dataDir, 'files'), {recursive: true}).filter(name => extname(`${name}`));
  const before = files();
  const tried = new Set<string>();
  function tryAll(commands: string[]) {
    for (const command of commands) {
      const [number, answer] = command.split(' ');
      const name = `${number.split('-')[0]} ${answer}`;
      const question = desk.asks(command);
      if (tried.has(name)) continue;
      tried.add(name);
      db.rehearse(() => {
        // This also tries what takes it back.
        const before = onOffer();
        const told = desk(command);
        expect(question, name).toMatch(told.includes('要撤回的话') ? '以后可以撤回' : /不能撤回：.+。/);
        const [, back] = /要撤回的话：npm run desk (.+)/.exec(told) ?? [];
        db.rehearse(() => {
          if (!back || !OFFERED.test(name)) return;
          desk(back);
          expect(onOffer(), name).toEqual(before);
        });
        // What can be done now may be something else.
        tryAll(offered(number));
      });
    }
  }
  for (const kind of Object.keys(kinds)) for (const list of LISTS) tryAll(offered(kind + list));
  // What was only tried has left nothing beside the database either, and taken nothing.
  expect(files()).toEqual(before);
  const all = Object.entries(kinds).flatMap(([kind, {answers}]) => Object.keys(answers).map(each => `${kind} ${each}`));
  // What is missing here has nothing to decide on: `fillDesk` brings it something, if its feature's seed doesn't.
  expect(all.filter(name => !tried.has(name))).toEqual([]);
});
