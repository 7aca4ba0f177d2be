import * as accounts from '../accounts/actions.ts';
import {topicActivity} from '../campaigns/actions.ts';
import * as charts from '../charts/actions.ts';
import {emq} from '../emq.ts';
import {errorLog} from '../errorLog/index.ts';
import {identityAction} from '../identity/index.ts';
import {shanCeStatistic} from '../quickTest/index.ts';

/** Every action that the service answers, by the module and action names of the wire. The app takes its types from here. */
export const actions = {emq, errorLog, identityAction, shanCeStatistic, topicActivity, ...accounts, ...charts};
