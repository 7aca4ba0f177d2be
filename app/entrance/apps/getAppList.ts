/*
 * Fetches the recommended apps and unwraps the list, leaving a failed request to the caller.
 */
import {ask} from '../../ground/network/ask.ts';

export const getAppList = async () => (await ask('publicDown', 'getAppList', {})).recommends;
