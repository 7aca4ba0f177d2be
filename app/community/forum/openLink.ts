import {Linking} from 'react-native';
import {openAddress} from '../../entrance/links/index.ts';
import {isOwnPage} from '../../entrance/web/index.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';

/** Anybody can write a link: our own open in the app, and all others once the reader has seen where they lead. */
export async function openLink(link: string) {
  if (isOwnPage(link)) return openAddress({url: link});
  if (await confirm({title: '离开应用，打开这个网页？', content: link, action: '打开'}))
    await Linking.openURL(link).catch(() => {});
}
