import {afterAll, expect, test} from 'vitest';
import {startService} from '../../server.ts';
import {openSession} from '../../ground/sessions.ts';
import {memberId, type MemberName} from '../../people/account/index.ts';

const service = await startService({port: 0, seed: true});
afterAll(() => service.stop());
const {db} = service;

async function as(name: MemberName | '', path: string, params: object = {}) {
  const hash = name && openSession(db, memberId(db, name), '').hash;
  const body = new URLSearchParams({...params, cookie: `bbsUserHash=${hash}`});
  return (await (await fetch(`http://localhost:${service.port}/${path}`, {method: 'POST', body})).json()) as any;
}

const chartAbout = (words: string) => db.get<{id: number}>('SELECT id FROM chart WHERE desc LIKE ?', `%${words}%`)!.id;

test('while a reward is open nobody but the asker and the master reads their talk', async () => {
  const paiPanId = chartAbout('茶馆');
  const {data} = await as('沈知微', 'publicReply/saveLunGua', {paiPanId, content: '财爻持世，可租。'});
  const judgement = {paiPanId, feedbackId: data.pr.id, evaluation: 1, content: '准：租金谈下来了'};
  const judged = await as('许清川', 'publicReply/feedback', judgement);
  await as('沈知微', 'publicReply/pumpAsk', {paiPanId, askType: 2, replyId: judged.data.id, content: '签了几年？'});

  const readBy = async (name: MemberName | '') => {
    const {paipan} = await as(name, 'publicPaiPan/getReplyData', {pid: paiPanId});
    return JSON.stringify([paipan.paipanReplys, paipan.loginPaipanReplys]);
  };
  for (const insider of ['许清川', '沈知微'] as const) {
    expect(await readBy(insider)).toContain('租金谈下来了');
    expect(await readBy(insider)).toContain('签了几年');
  }
  for (const outsider of ['周慎之', ''] as const) {
    expect(await readBy(outsider)).toContain('财爻持世');
    expect(await readBy(outsider)).not.toMatch(/租金谈下来了|签了几年|"evaluation":1/);
  }
});
