/*
 * Sends the words of the command line to the running service, with the key from its data folder,
 * and prints the lines that come back. If the reply holds a question, a yes at the terminal sends
 * the same words again as certain, together with the reply that was seen. Without a key or an
 * answer, the folder's lock and the note of an update decide which message fits.
 */
import {existsSync, readFileSync} from 'node:fs';
import {join, resolve} from 'node:path';
import {createInterface} from 'node:readline/promises';
import {lockFolder, UPDATE_UNDER_WAY} from '../service/ground/database.ts';
import type {DeskReply} from '../service/ground/desk/desk.ts';

const dataDir = resolve(process.env.DATA_DIR || 'data');
const keyFile = join(dataDir, 'desk.key');
const UNREACHABLE =
  '没有找到服务：请先执行 npm start。如果启动时写了 PORT 或 DATA_DIR，这里也要写上一样的，例如 DATA_DIR=/srv/ruvazu npm run desk';
const words = process.argv.slice(2);
const isCertain = words.includes('--yes');

let reply = await ask({isCertain});
reply.lines.forEach(line => console.log(line));
if (reply.question) {
  console.log(reply.question);
  // Nobody could answer here, so a script ends with code 1 instead of waiting.
  if (!process.stdin.isTTY) fail('没有执行。在脚本里请加 -- --yes');
  const terminal = createInterface(process.stdin, process.stdout);
  const answer = await terminal.question('确定吗？(y/N) ');
  terminal.close();
  if (!/^\s*(y|yes|是)\s*$/i.test(answer)) fail('没有执行。');
  reply = await ask({isCertain: true, seen: reply});
  reply.lines.forEach(line => console.log(line));
}

async function ask(how: {isCertain: boolean; seen?: DeskReply}) {
  if (!existsSync(keyFile)) missService();
  const response = await fetch(`http://localhost:${process.env.PORT || '8080'}/desk`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json', Authorization: `Bearer ${readFileSync(keyFile, 'utf8')}`},
    body: JSON.stringify({words: words.filter(word => word !== '--yes'), ...how}),
  }).catch(missService);
  // The key of another community.
  if (response.status === 403) fail(UNREACHABLE);
  // Only a reply with `lines` is one of the desk; for others `succText` becomes the message.
  const {succText, ...told} = (await response.json()) as DeskReply & {succText?: string};
  return told.lines ? told : fail(succText ?? '服务没有回答');
}

function missService(): never {
  const progress = progressOfUpdate();
  if (!isInUse()) fail(UNREACHABLE);
  if (progress) fail(`服务正在把数据更新到新版本（${progress}），请稍后再试`);
  fail('服务正在启动，请稍后再试。如果启动时写了 PORT，这里也要写上一样的');
}

/** Its note goes as soon as it has ended. */
function progressOfUpdate() {
  try {
    return readFileSync(join(dataDir, UPDATE_UNDER_WAY), 'utf8');
  } catch {
    return '';
  }
}

/** An update that was broken off leaves its note behind. */
function isInUse() {
  try {
    // Takes the lock and gives it back at once; a failure to take it counts as in use.
    lockFolder(dataDir)();
    return false;
  } catch {
    return true;
  }
}

function fail(text: string): never {
  console.error(text);
  process.exit(1);
}
