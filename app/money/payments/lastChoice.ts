import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'lastChoice';
const placeOf = (what: string) => `${what} of ${currentLogin.userId() ?? 0}`;

/**
 * What the user chose last where something comes in several sizes. It stands chosen the next time; for whoever hasn't chosen yet it is
 * the smallest.
 */
export const lastChoice = {
  of: (what: string) => get<number>(KEY, placeOf(what)).catch(() => undefined),
  keep: (what: string, choice: number) => put(KEY, placeOf(what), choice),
};
