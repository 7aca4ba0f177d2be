import {getChannel, getHotVersion, getVersion} from '../shell/device.ts';
import type {configSocket} from './configNetwork.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import type {DomainConfig} from './DomainConfig.ts';
import {HttpConfigStore as SocketConfigStore} from './socket/HttpConfigStore.ts';
import {IO} from './socket/IO.ts';

/** The first thing that the app does at start. Values that it isn't given it reads from the device. */
export async function initAppNetWork(
  config: DomainConfig,
  socketConfig: typeof configSocket,
  appInfo: string,
  appName: string,
  appId: number,
  isSocketReady = false,
  hotVersion?: string,
  version?: string,
) {
  HttpConfigStore.initAppConfig({
    appChannel: await getChannel(),
    hotVersion: hotVersion ?? (await getHotVersion()),
    version: version ?? (await getVersion()).versionName,
    appInfo,
    appName,
    appId,
  });
  await HttpConfigStore.initDomainConfig(config);
  SocketConfigStore.initSocketConfig(socketConfig);
  if (isSocketReady) IO.socket();
}

/** A sub-app's own server system. */
export const initSysNetWork = (config: DomainConfig, name: string) => HttpConfigStore.addDomainConfig(config, name);
