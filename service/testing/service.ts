import {afterAll} from 'vitest';
import {type LoginData, openSession} from '../ground/sessions.ts';
import {type MemberName, memberId} from '../ground/account/index.ts';
import {type Settings, startService} from '../server.ts';
import {operator} from './operator.ts';

/** Somebody who asks the service: a user's id, a member of the seeded community, or a guest, who has neither. */
export type Caller = number | MemberName | 0 | '';

/**
 * The service for the tests of one file, and a way to ask it as anybody, as phones do:
 * ```ts
 * const {db, idOf, as} = await testService({seed: true});
 *
 * test('nobody changes a stranger’s note', async () => {
 *   const {id} = await as('沈知微', 'chartNotes/save', {chartId: 88, text: '房东只给三天'});
 *   expect(await as('林小满', 'chartNotes/save', {id, text: 'x'})).toMatchObject({isSucc: -1}); // a guest is ''
 * });
 * ```
 * Without `seed` its database is empty: `createUser(db, {nickName: '沈'})` makes somebody.
 */
export async function testService(settings: Partial<Settings> = {}) {
  const service = await startService({port: 0, seed: false, ...settings});
  afterAll(() => service.stop());
  const host = `http://localhost:${service.port}`;
  const idOf = (name: MemberName) => memberId(service.db, name);
  const logins = new Map<Caller, LoginData>();

  function loginOf(who: Caller) {
    if (!who) return undefined;
    if (!logins.has(who)) logins.set(who, openSession(service.db, typeof who === 'number' ? who : idOf(who), ''));
    return logins.get(who);
  }
  /** The secret that lets a user's web pages in. */
  const hashOf = (who: Caller) => loginOf(who)?.hash ?? '';

  /** A list becomes one field for each of its values, as forms send it. */
  async function as(who: Caller, path: string, params: object = {}): Promise<any> {
    const body = new URLSearchParams({cookie: `bbsUserHash=${hashOf(who)}`});
    for (const [name, value] of Object.entries(params))
      for (const one of [value].flat()) body.append(name, String(one));
    const headers = {token: loginOf(who)?.autoLoginToken ?? ''};
    return (await fetch(`${host}/${path}`, {method: 'POST', headers, body})).json();
  }

  return {service, db: service.db, host, idOf, hashOf, as, desk: operator(service)};
}
