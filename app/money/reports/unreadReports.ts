import {ask} from '../../ground/network/ask.ts';
import {Kept} from '../../ground/shell/Kept.ts';

/** How many reports have been written for the user, and not read yet. */
export const unreadReports = new Kept(async () => (await ask('exclusiveReport', 'queryUserReadDone')).num);
