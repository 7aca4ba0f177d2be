import {ask} from '../network/ask.ts';
import {whenFound} from '../network/whenFound.ts';
import {vault} from '../platform/vault';
import type {LoginData} from '../shell/login.ts';
import {loginModule} from './LoginType.ts';
import {wasAnswered} from './logins.ts';

const NAME = 'farewells';

/** One after another, since each changes the same text. */
let turn: Promise<unknown> = Promise.resolve();
const inTurn = <Result>(work: () => Promise<Result>) => {
  const done = turn.then(work);
  turn = done.catch(() => {});
  return done;
};

const read = async (): Promise<LoginData[]> => JSON.parse((await vault.read(NAME)) ?? '[]');
const write = (ended: LoginData[]) => (ended.length ? vault.write(NAME, JSON.stringify(ended)) : vault.remove(NAME));

const tell = (identity: LoginData) =>
  ask(loginModule, 'logOut', {}, {identity}).then(
    () => true,
    // A session that the service knows no more has ended, too.
    wasAnswered,
  );

/** Sessions whose user has left this phone. The service hears of it as soon as it can be reached, also after a restart. */
export const farewells = {
  async add(identity: LoginData) {
    // A phone that can keep nothing may still reach the service.
    await inTurn(async () => write([...(await read()), identity])).catch(() => {});
    if (await tell(identity)) await farewells.forget(identity);
    else whenFound(() => void farewells.send());
  },

  async send() {
    for (const identity of await inTurn(read).catch(() => [])) {
      if (!(await tell(identity))) return whenFound(() => void farewells.send());
      await farewells.forget(identity);
    }
  },

  forget: ({hash}: LoginData) =>
    inTurn(async () => write((await read()).filter(each => each.hash !== hash))).catch(() => {}),
};
