import {openWeChatClient} from './otherApps';
import {vendorKit} from './vendorKit';

const withKit = vendorKit<{signOn(): Promise<{code: string}>}>('WeChatKit');

export const weChat = {
  /** Fails where WeChat is missing. The code tells our service whose WeChat it is; without one the user has left. */
  signOn: async (): Promise<string | undefined> => (await withKit(kit => kit.signOn())).code,
  open: openWeChatClient,
};
