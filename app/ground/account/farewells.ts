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
  keep: (identity: LoginData) => inTurn(async () => write([...(await read()), identity])).catch(() => {}),

  /** `latest` is told even if the phone could keep nothing. */
  async send(latest?: LoginData) {
    const kept = await inTurn(read).catch(() => []);
    const isKept = kept.some(({hash}) => hash === latest?.hash);
    for (const identity of latest && !isKept ? [...kept, latest] : kept) {
      if (!(await tell(identity))) return whenFound(() => void farewells.send(latest));
      await inTurn(async () => write((await read()).filter(({hash}) => hash !== identity.hash))).catch(() => {});
    }
  },
};
