import {Config} from '../shell/Config.ts';
import type {DomainConfig} from './DomainConfig.ts';

const {agreement, agreementIOS, domain, domains, gid, rqType, contentType, acceptLanguage, timeout} = Config.network;

const header = {contentType, acceptLanguage, timeout};
const check = {checkTimeOut: 5000, checkInterval: 100_000, checkPath: '/test/testbbs.jsp'};

/** The main server, as the base request client and the domain groups see it. */
export const configNetwork: DomainConfig = {
  agreement,
  agreementIOS,
  domain,
  imgDomain: domain,
  gid,
  port: 80,
  rqType,
  header,
  domainCheckConfig: {domainKey: 'easy', domains, ...check},
};

export const courseConfigNetwork: DomainConfig = {
  ...configNetwork,
  gid: 125,
  domainCheckConfig: {domainKey: 'course', domains, ...check},
};

const socketAgreement = agreement === 'https://' ? 'wss://' : 'ws://';
const [hostname, port = agreement === 'https://' ? 443 : 80] = domain.split(':');

/** The broker answers on the port of the requests. */
export const configMqtt = {
  client: {emqServerScheme: socketAgreement, emqServerHost: hostname, emqServerPort: port, autoReconnect: true},
  token: {module: 'emq', action: 'getUserToken'},
} as const;

export const configSocket = {
  path: '/websocket',
  agreement: socketAgreement,
  url: `${socketAgreement}${domain}/websocket`,
  domain,
  header,
  gid,
  rqType,
  domainCheckConfig: {domainKey: 'socket', domains: [domain], ...check},
};
