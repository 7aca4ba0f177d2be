import {mergeJSON} from '../shell/mergeJSON.ts';
import {AccountType} from './LoginType.ts';

export type LoginConfig = {
  /** The accounts that people may log in with, in the order in which a field names them. */
  passwordAccountTypes: AccountType[];
  codeAccountTypes: AccountType[];
  /** "no" never offers to bind an address, "default" in a popup that a tap beside it closes, anything else insists. */
  bindAccountLevel?: string;
  codeNotReceivedTopicId: number;
  userAgreementTopicId?: number;
  privatePolicyTopicId?: number;
  wechat?: {enable: boolean; config?: {appId: string; universalLink: string; secret: string}};
  qq?: {enable: boolean};
};

const {PHONE, EMAIL, ACCOUNT, ID} = AccountType;

const defaultConfig: LoginConfig = {
  passwordAccountTypes: [EMAIL, PHONE, ACCOUNT, ID],
  codeAccountTypes: [EMAIL],
  bindAccountLevel: 'default',
  codeNotReceivedTopicId: 5980935,
};

export const LoginConfigStore = {
  init: (config: Partial<LoginConfig>) => void mergeJSON(config, defaultConfig),
  getConfig: () => defaultConfig,
};
