import {once} from 'node:events';
import {connect} from 'node:net';
import {parentPort, Worker, workerData} from 'node:worker_threads';
import type {Database} from '../../ground/database.ts';
import {openSession} from '../../ground/sessions.ts';

const PEOPLE = 3000;
const THREADS = 2;

/** What people do with the app, by how often they do it among a hundred requests. A tenth of it writes. */
export const requests = ({chart, topic, post}: Place): [number, string, string][] => [
  [16, 'publicPaiPan/getReplyData', `pid=${chart}`],
  [8, 'publicPaiPan/allOffer', ''],
  [6, 'quiCe/list', ''],
  [10, 'news/selectNewsList', 'startPmId=199999'],
  [6, 'easyTopicAction/getUnReadTopicNews', ''],
  [5, 'siteNotice2/getUnReadTip', ''],
  [8, 'easyBbsAction/loadMoreRecomTopicListExcludeBlack', 'bbsGid=108'],
  [6, 'easyTopicAction/getTopicWithNext', `topicId=${topic}`],
  [6, 'easyPostAction/getPosts', `topicId=${topic}`],
  [4, 'userAbstract/getUserAbstractData', ''],
  [5, 'PaiPanGroupAction/selectPaiPanGroup', ''],
  [4, 'privateUser/getUserData', `userId=${(post % 3000) + 100_000}`],
  [3, 'userTask/getUserTaskList', ''],
  [3, 'homePage/list', ''],
  [2, 'bill/getMyBill', ''],
  [1, 'publicPaiPan/searchMyPaiPan', 'searchText=%E5%B7%A5%E4%BD%9C'],
  [2, 'easyTopicAction/searchTopics', 'keyword=%E5%B7%A5%E4%BD%9C'],
  [2, 'attentionPaiPan/attention', `paipanId=${chart}`],
  [2, 'easyPostAction/updateUpDown', `busId=${post}`],
  [1, 'lyPaipan/savePaipan', 'qigua=2&qiguaData=3,1,0,1,0,0&inputTime=2026-02-04 17:00&description=%E9%9D%A2%E8%AF%95'],
];

type Place = {chart: number; topic: number; post: number};
type Given = {port: number; hashes: string[]; places: Place[]; connections: number; milliseconds: number};
type Answered = {times: number[]; refused: number};

/**
 * Lets so many people visit at once, each of whom asks the next thing as soon as the last one is there. Answers requests a
 * second, and how long the slowest hundredth takes at least.
 */
export async function visit(port: number, {hashes, places}: Visitors, connections: number, milliseconds: number) {
  const given = {port, hashes, places, connections: Math.ceil(connections / THREADS), milliseconds};
  const answers = await Promise.all(
    Array.from({length: THREADS}, async () => {
      const [answered] = (await once(new Worker(import.meta.filename, {workerData: given}), 'message')) as [Answered];
      return answered;
    }),
  );
  const times = answers.flatMap(answered => answered.times).sort((one, other) => one - other);
  return {
    rate: Math.round(times.length / (milliseconds / 1000)),
    p99: times[Math.floor(times.length * 0.99)],
    refused: answers.reduce((sum, {refused}) => sum + refused, 0),
  };
}

export type Visitors = ReturnType<typeof visitors>;

/** Some of a community, logged in, and what they look at: new things above all. */
export function visitors(db: Database) {
  const people = db.all<{id: number}>('SELECT id FROM user WHERE id >= 100000 ORDER BY random() LIMIT ?', PEOPLE);
  const some = (sql: string) => db.all<{id: number}>(`${sql} LIMIT ${PEOPLE}`).map(({id}) => id);
  const charts = some('SELECT id FROM chart WHERE paipantype = 0 ORDER BY id DESC');
  const topics = some('SELECT id FROM forumTopic WHERE gid = 108 ORDER BY id DESC');
  const posts = some('SELECT id FROM forumPost ORDER BY id DESC');
  return {
    hashes: db.transaction(() => people.map(({id}) => openSession(db, id, '').hash)),
    places: charts.map((chart, index) => ({
      chart,
      topic: topics[index % topics.length],
      post: posts[index % posts.length],
    })),
  };
}

async function talk({port, hashes, places, milliseconds}: Given, answered: Answered) {
  const any = <Item>(list: readonly Item[]) => list[Math.floor(Math.random() * list.length)];
  const next = () => {
    let chance = Math.random() * 100;
    const [, path, fields] = requests(any(places)).find(([share]) => (chance -= share) < 0)!;
    const body = `${fields}&cookie=bbsUserHash=${any(hashes)}`;
    return `POST /${path} HTTP/1.1\r\nHost: localhost\r\nContent-Type: application/x-www-form-urlencoded\r\nrequest-id: ${Math.random()}\r\nAccept-Encoding: gzip, deflate, br\r\nContent-Length: ${body.length}\r\n\r\n${body}`;
  };
  const socket = connect(port, '127.0.0.1');
  const end = performance.now() + milliseconds;
  let start = performance.now();
  socket.write(next());
  // Plain sockets: a full client would cost more than the service that it measures.
  let left = 0;
  for await (const piece of socket as AsyncIterable<Buffer>) {
    if (left === 0) {
      const body = piece.indexOf('\r\n\r\n') + 4;
      const head = piece.toString('latin1', 0, body);
      left = Number(/content-length: (\d+)/i.exec(head)![1]) - (piece.length - body);
      // What is long enough to be compressed is no refusal.
      const isAnswer = /content-encoding:/i.test(head) || piece.subarray(body, body + 11).equals(SUCCESS);
      if (!isAnswer) answered.refused++;
    } else left -= piece.length;
    if (left > 0) continue;
    const now = performance.now();
    answered.times.push(now - start);
    if (now > end) break;
    start = now;
    socket.write(next());
  }
}
const SUCCESS = Buffer.from('{"isSucc":1');

if (workerData?.hashes) {
  const answered: Answered = {times: [], refused: 0};
  await Promise.all(Array.from({length: workerData.connections}, () => talk(workerData, answered)));
  parentPort!.postMessage(answered);
}
