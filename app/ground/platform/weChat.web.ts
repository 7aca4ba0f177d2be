import {serviceAddress} from './address.ts';
import {randomId} from './randomId';

const KEY = 'weChat';

/** Browsers know nothing of the WeChat beside them. This one has a name of its own in each, and its pages at our service. */
export const weChat = {
  async signOn(): Promise<string | undefined> {
    if (!confirm('允许 Ruvazu 使用您的微信账号？\n这是演示用的微信。')) return;
    localStorage.setItem(KEY, localStorage.getItem(KEY) ?? randomId());
    return localStorage.getItem(KEY)!;
  },

  open() {
    const {host, secure} = serviceAddress;
    window.open(`${secure ? 'https' : 'http'}://${host}/weChat/${localStorage.getItem(KEY) ?? 'nobody'}`);
  },
};
