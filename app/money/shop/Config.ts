import {addSettings} from '../../ground/shell/Config.ts';

const hosts = process.env.EXPO_PUBLIC_SHOP;

export const Config = addSettings({
  shop: {
    /** The shop's own hosts, if it has any: it uses one that answers. */
    hosts: hosts ? hosts.split(',') : ([] as string[]),
    /** The people who answer questions about it, as the service says. Empty ones aren't offered. */
    qq: '',
    weChat: '',
    /** Shows owners of charts what suits theirs. */
    resultPageShow: true,
  },
});
