import {Config} from '../shell/Config.ts';
import type {DomainConfig} from './DomainConfig.ts';

const {agreement, agreementIOS, domain, domainKey, domains, timeout} = Config.network;

/** The main server. Requests find it through its group of domains. */
export const configNetwork: DomainConfig = {
  agreement,
  agreementIOS,
  domain,
  imgDomain: domain,
  port: 80,
  domainCheckConfig: {
    domainKey,
    domains,
    checkTimeOut: 5000,
    checkInterval: 100_000,
    checkPath: '/test/testbbs.jsp',
  },
};

const socketAgreement = agreement === 'https://' ? 'wss://' : 'ws://';
const [hostname, port = agreement === 'https://' ? 443 : 80] = domain.split(':');

/** The broker answers on the port of the requests. */
export const configMqtt = {
  client: {emqServerScheme: socketAgreement, emqServerHost: hostname, emqServerPort: port, autoReconnect: true},
  token: {module: 'emq', action: 'getUserToken'},
} as const;

export const configSocket = {path: '/websocket', agreement: socketAgreement, domain, timeout};
