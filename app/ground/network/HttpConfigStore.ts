import {configNetwork} from './configNetwork.ts';
import {initDomains} from './domainGroups.ts';
import type {DomainConfig} from './DomainConfig.ts';

/** What the app says of itself in every request. */
type AppConfig = {
  appChannel: string;
  /** The device's unique id. */
  appInfo: string;
  appName: string;
  hotVersion: string;
  version: string;
  appId: number;
  chatRoomId?: number;
};

let app: AppConfig = {appChannel: '', appInfo: '', appName: '', hotVersion: '', version: '', appId: 0};
let standard: DomainConfig = configNetwork;
const named = new Map<string, DomainConfig>();

export const HttpConfigStore = {
  initAppConfig: (config: AppConfig) => void (app = config),
  getAppConfig: () => app,

  async initDomainConfig(config: DomainConfig) {
    standard = config;
    register(config);
  },

  /** Also found under its domain key, by which a sub-app's own client asks for it. */
  async addDomainConfig(config: DomainConfig, name: string) {
    named.set(name, config);
    if (config.domainCheckConfig) named.set(config.domainCheckConfig.domainKey, config);
    register(config);
  },

  getDefaultDomain: () => standard,

  findDomainConfig: (name: string) => named.get(name),

  getDomainConfig(name?: string): DomainConfig {
    const config = name ? named.get(name) : standard;
    if (!config) throw new Error(`No network configuration named ${name}`);
    return config;
  },
};

function register({domain, domainCheckConfig: group}: DomainConfig) {
  if (group) initDomains(group.domainKey, group.domains, group.checkTimeOut, group.checkInterval, group.checkPath);
  // A system without a group still has its one host.
  else initDomains(domain, [domain]);
}
