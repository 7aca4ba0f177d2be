import {ListenerManager} from '../shell/ListenerManager.ts';
import {BaseHttp, type HttpFailure} from './BaseHttp.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import {ResultParser} from './ResultParser.ts';

/**
 * The request client of accounts, verification, courses and live rooms. These modules can be taken over by other apps, so each
 * names its server system (`new HttpConnection('course')`), which `initSysNetWork` has added, and writes to `shell/baseLog.ts`.
 */
export class HttpConnection extends BaseHttp {
  /** Without a name it asks the app's main server. */
  constructor(name?: string) {
    super(HttpConfigStore.getDomainConfig(name));
  }

  static create(name?: string) {
    return new HttpConnection(name);
  }

  protected parseResponse(text: string, resolve: (reply: object) => void, reject: (failure: HttpFailure) => void) {
    const succeed = (reply: object) => {
      resolve(reply);
      this.closeState();
    };
    const fail = (code: number, msg: string, data?: HttpFailure['data']) => {
      if (data?.forcedBindingType)
        ListenerManager.sendListener('forcedBindingUserInfo', {
          forcedBindingType: data.forcedBindingType as string | number,
        });
      reject({code, msg, data});
      this.closeState(msg);
    };
    new ResultParser(succeed, fail).parse(text);
  }
}
