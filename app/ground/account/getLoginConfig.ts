import {Config} from './Config.ts';
import {mergeJSON} from '../shell/mergeJSON.ts';
import type {LoginConfig} from './LoginConfigStore.ts';
import {AccountType} from './LoginType.ts';

/** The settings of this edition that differ from the login's own defaults. */
const edition = (): Partial<LoginConfig> => ({
  codeAccountTypes: [AccountType.EMAIL, AccountType.PHONE],
  userAgreementTopicId: Config.page.usualPage.userPolicyTopicId,
  privatePolicyTopicId: Config.page.usualPage.privacyPolicyTopicId,
});

/** The configuration with which the app starts the login. */
export function getLoginConfig() {
  const config: Partial<LoginConfig> = {
    wechat: {enable: false, config: {appId: '', universalLink: '', secret: ''}},
  };
  return mergeJSON(edition(), config);
}
