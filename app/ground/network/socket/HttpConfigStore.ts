/*
 * Holds one set of socket settings for the whole app, in a static field that is replaced as a
 * whole, never merged.
 */
import type {configSocket} from '../configNetwork.ts';

type SocketConfig = Omit<typeof configSocket, 'domainCheckConfig'> &
  Partial<Pick<typeof configSocket, 'domainCheckConfig'>>;

/** What the message socket was set up with. */
export class HttpConfigStore {
  static sockteConfig: SocketConfig = {
    agreement: '',
    domain: '',
    path: '',
    url: '',
    gid: 0,
    rqType: '',
    header: {contentType: '', acceptLanguage: '', timeout: 2000},
  };

  /**
   * Fields missing from `config` don't fall back to the defaults above.
   */
  static initSocketConfig(config: SocketConfig) {
    HttpConfigStore.sockteConfig = config;
  }

  static getSocketConfig() {
    return HttpConfigStore.sockteConfig;
  }
}
