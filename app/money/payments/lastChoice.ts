import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'lastChoice';
const placeOf = (what: string) => `${what} of ${currentLogin.userId() ?? 0}`;

/**
 * Remembers which size the user chose last of something that comes in several. It is preselected the next time. At first that is
 * the smallest.
 */
export const lastChoice = {
  of: (what: string) => get<number>(KEY, placeOf(what)).catch(() => undefined),
  keep: (what: string, choice: number) => put(KEY, placeOf(what), choice),
};
