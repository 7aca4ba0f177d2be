import * as accounts from './people/account/actions.ts';
import {topicActivity} from './community/campaigns/actions.ts';
import * as charts from './charts/paipan/actions.ts';
import {emq} from './ground/push/emq.ts';
import {errorLog} from './ground/errorLog/index.ts';
import {identityAction} from './people/identity/index.ts';
import {shanCeStatistic} from './charts/quickTest/index.ts';

/** Every action that the service answers, by the module and action names of the wire. The app takes its types from here. */
export const actions = {emq, errorLog, identityAction, shanCeStatistic, topicActivity, ...accounts, ...charts};
