import {type Asking, ask, Refused} from '../../ground/network/ask.ts';
import type {ActionName, Module, Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Config as App} from '../../ground/shell/Config.ts';
import {withTexts} from '../../ground/shell/languages/phrases.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {Config} from './Config.ts';

const SHOP = 'shop';
const OK = 200;
/** The number by which a host that serves several shops knows this one. */
const GROUP = 11;
const CHECK = {timeOut: 5000, interval: 10_000, path: '/test/testbbs.jsp'};

const hasOwnHosts = () => Config.shop.hosts.length > 0;

export function findShop() {
  if (hasOwnHosts()) DomainUtil.initDomains(SHOP, Config.shop.hosts, CHECK.timeOut, CHECK.interval, CHECK.path);
}

type Data<M extends Module, A extends ActionName<M>> = Reply<M, A> extends {data: infer D} ? D : never;

/** Like `ask`, for the shop: it may run on hosts of its own, and has its own envelope. */
export async function askShop<M extends Module, A extends ActionName<M>>(
  module: M,
  action: A,
  ...[params, options = {}]: Asking<M, A>
): Promise<Data<M, A>> {
  const asking = [
    {gid: GROUP, ...(params as object)},
    {...options, domainKey: hasOwnHosts() ? SHOP : undefined},
  ] as unknown as Asking<M, A>;
  const answer = await withTexts('goods', ask(module, action, ...asking));
  const reply = answer as {statusCode?: number; reason?: string; data?: any};
  // It wraps what is no record of its own.
  if (reply.statusCode === OK) return reply.data?._basicType ?? reply.data;
  const {busy = false, tells = busy} = options;
  if (tells && reply.reason) Toast.show(reply.reason);
  throw new Refused({succText: reply.reason, code: reply.statusCode}, tells);
}

/** The address of a picture or video of the shop. */
export const shopAddress = (path: string) =>
  hasOwnHosts() && !DomainUtil.isUrl(path)
    ? App.network.agreement + DomainUtil.getDomain(SHOP, Config.shop.hosts[0]) + path
    : DomainUtil.getImgUrl(path);
