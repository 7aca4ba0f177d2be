import {Config} from '../shell/Config.ts';
import {send} from './request.ts';

type Group = {
  domains: readonly string[];
  current: string;
  checkTimeOut: number;
  checkInterval: number;
  checkPath: string;
  checkedAt: number;
};

const groups = new Map<string, Group>();

export function initDomains(
  domainKey: string,
  domains: readonly string[],
  checkTimeOut = 5000,
  checkInterval = 100_000,
  checkPath = '/test/testbbs.jsp',
) {
  const current = domains[0] ?? '';
  groups.set(domainKey, {domains, current, checkTimeOut, checkInterval, checkPath, checkedAt: -Infinity});
}

export const getDomain = (domainKey: string, defaultHost = '') => groups.get(domainKey)?.current || defaultHost;

/** Makes another host current when the present one is silent. Asked again within `checkInterval`, it does nothing. */
export async function checkDomains(domainKey: string) {
  const group = groups.get(domainKey);
  // With a single host there is nothing to choose.
  if (!group || group.domains.length < 2 || Date.now() < group.checkedAt + group.checkInterval) return;
  group.checkedAt = Date.now();
  if (await answers(group.current, group)) return;
  const others = group.domains.filter(host => host !== group.current);
  const probes = others.map(async host => ((await answers(host, group)) ? host : Promise.reject(host)));
  // When all are silent, it is the network that is gone and not the host.
  group.current = await Promise.any(probes).catch(() => group.current);
}

/** Whether the present host answers at all. */
export async function isReachable(domainKey: string) {
  const group = groups.get(domainKey);
  return !group || answers(group.current, group);
}

/** Whether the address lies on a host of ours: only those may learn who the user is. */
export function isOwnHost(url: string) {
  try {
    // Parsed as the request will be: "http://own.host@elsewhere" goes elsewhere.
    const {host, hostname} = new URL(url);
    // A host that is named without a port is ours on all of them.
    return [...groups.values()].some(({domains}) => domains.includes(host) || domains.includes(hostname));
  } catch {
    return false;
  }
}

const answers = (host: string, {checkPath, checkTimeOut}: Group) =>
  send(Config.network.agreement + host + checkPath, {method: 'GET', headers: {}}, checkTimeOut).then(
    ({ok}) => ok,
    () => false,
  );
