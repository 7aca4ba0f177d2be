import type {PaiPan} from '../paipan/index.ts';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {slot} from '../../ground/shell/slot.ts';

export type ShareRecord = {title: string; desc: string; webpageUrl: string; thumbImage: string};

/** The sheet on which users choose where to share. Until a feature brings it, nothing offers to share. */
export const shareManger = slot({
  showShareModal: undefined as ((data: ShareRecord, onSuccess: () => void, onError: () => void) => void) | undefined,
});

/** The page that shows a chart on the web. */
function chartLink(chartId: number) {
  const {shareDomain, shareModule, shareAction, shareGid} = Config.share.config;
  return `http://${[shareDomain, shareModule, shareAction, shareGid, Config.chatRoomId, chartId].join('/')}.html`;
}

export function getShareData({id, desc, myDescribe}: Pick<PaiPan, 'id' | 'desc' | 'myDescribe'>): ShareRecord {
  const asked = desc || myDescribe;
  return {
    title: asked ? t('bus.paiPan.share.lab1') + asked : t('bus.paiPan.share.empty'),
    desc: t('private.share.shareTitle'),
    webpageUrl: chartLink(id),
    thumbImage: Config.share.config.shareThumbImage,
  };
}
