import {configNetwork, configSocket} from './configNetwork.ts';
import type {DomainConfig} from './DomainConfig.ts';
import {initDomains} from './domainGroups.ts';

let network = configNetwork;
let socket = configSocket;

/** Where the service is, for requests, pictures and the message socket. */
export const HttpConfigStore = {
  /** The first thing that the app does at start. */
  init(config: DomainConfig, socketConfig: typeof configSocket) {
    network = config;
    socket = socketConfig;
    const {domainKey, domains, checkTimeOut, checkInterval, checkPath} = config.domainCheckConfig;
    initDomains(domainKey, domains, checkTimeOut, checkInterval, checkPath);
  },

  getDefaultDomain: () => network,
  getSocketConfig: () => socket,
};
