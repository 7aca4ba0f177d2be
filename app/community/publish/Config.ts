/*
 * Adds the setting for which question the rules button opens.
 */
import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({page: {usualPage: {appointTopicId: 4}}});
