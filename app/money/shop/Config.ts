import {addSettings} from '../../ground/shell/Config.ts';

const hosts = process.env.EXPO_PUBLIC_SHOP;

export const Config = addSettings({
  shop: {
    /** Where the shop runs on hosts of its own: it uses one that answers. */
    hosts: hosts ? hosts.split(',') : ([] as string[]),
    /** Who answers questions about it, as the service says. What is empty isn't offered. */
    qq: '',
    weChat: '',
    /** Shows owners of charts what suits theirs. */
    resultPageShow: true,
  },
});
