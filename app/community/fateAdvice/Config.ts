/*
 * Hands limits on the length of advice texts and a help topic's id to the shared settings.
 */
import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  fateChangeAdvice: {
    minAdviceContentLength: 10,
    maxAdviceContentLength: 500,
    maxDirectionLength: 20,
    maxUseTimeLength: 30,
    /** The help about it. */
    topicId: 6,
  },
});
