import type {PaiPan} from '../paipan/index.ts';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {slot} from '../../ground/shell/slot.ts';

export type ShareRecord = {title: string; desc: string; webpageUrl: string; thumbImage: string};

/** The sheet on which users choose where to share. Until a feature brings it, nothing offers to share. */
export const shareManger = slot({
  showShareModal: undefined as ((data: ShareRecord, onSuccess: () => void, onError: () => void) => void) | undefined,
});

type Shared = Pick<PaiPan, 'id' | 'desc' | 'myDescribe'> & {shareKey?: string};

/** The page that shows a chart on the web. */
function chartLink({id, shareKey}: Shared) {
  const {shareDomain, shareModule, shareAction, shareGid} = Config.share.config;
  const page = [shareDomain, shareModule, shareAction, shareGid, Config.chatRoomId, id].join('/');
  return `http://${page}.html${shareKey ? `?key=${shareKey}` : ''}`;
}

/** An unpublished chart can be read only with the key that `PaiPanService.getShareKey` answers to its owner. */
export function getShareData(paipan: Shared): ShareRecord {
  const {desc, myDescribe} = paipan;
  const asked = desc || myDescribe;
  return {
    title: asked ? t('bus.paiPan.share.lab1') + asked : t('bus.paiPan.share.empty'),
    desc: t('private.share.shareTitle'),
    webpageUrl: chartLink(paipan),
    thumbImage: Config.share.config.shareThumbImage,
  };
}
