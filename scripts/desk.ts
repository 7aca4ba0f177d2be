import {existsSync, readFileSync} from 'node:fs';
import {join, resolve} from 'node:path';
import {type Pending, printable} from '../service/ground/desk.ts';

type Kind = {name: string; title: string; answers: Record<string, string>; waiting: Pending[]};

const keyFile = join(resolve(process.env.DATA_DIR || 'data'), 'desk.key');
if (!existsSync(keyFile)) fail('服务没有在运行：请先执行 npm start');

const [kind, id, answer, ...note] = process.argv.slice(2);
const host = `http://localhost:${process.env.PORT || '8080'}`;
const response = await fetch(`${host}/desk`, {
  method: 'POST',
  headers: {'Content-Type': 'application/json', Authorization: `Bearer ${readFileSync(keyFile, 'utf8')}`},
  body: JSON.stringify(id ? {kind, id, answer, note: note.join(' ')} : {}),
}).catch(() => fail('服务没有在运行：请先执行 npm start'));
const {kinds, succText} = (await response.json()) as {kinds?: Kind[]; succText?: string};
if (!kinds) fail(succText ?? '服务没有回答');
if (id) console.log('已处理。');

for (const {name, title, answers, waiting} of kinds.filter(each => !kind || each.name === kind)) {
  if (!waiting.length) continue;
  console.log(`\n${title}`);
  for (const {id, text, since, link} of waiting) {
    console.log(`  ${name} ${id}  ${since ? `${new Date(since).toLocaleString('zh-CN')}  ` : ''}${printable(text)}`);
    if (link) console.log(`    ${host}${link}`);
  }
  for (const [word, meaning] of Object.entries(answers))
    console.log(`  → npm run desk -- ${name} <编号> ${word}  ${meaning}`);
}
if (!kinds.some(({waiting}) => waiting.length)) console.log('没有等待处理的事项。');

function fail(text: string): never {
  console.error(text);
  process.exit(1);
}
