import {categoryText, isOfBirth, isXsPaiPan, type PaiPan} from '../paipan/index.ts';
import {XsPaiPanUtil} from '../pictures/index.ts';
import {Config} from './Config.ts';
import {Config as App} from '../../ground/shell/Config.ts';
import {readable, t} from '../../ground/shell/I18n.ts';
import {slot} from '../../ground/shell/slot.ts';

type ShareRecord = {title: string; desc: string; webpageUrl: string; thumbImage: string};

/** The sheet on which users choose where to share. Until a feature brings it, nothing offers to share. */
export const shareManger = slot({
  showShareModal: undefined as ((data: ShareRecord, onSuccess: () => void, onError: () => void) => void) | undefined,
});

type Shared = Pick<PaiPan, 'id' | 'desc' | 'myDescribe' | 'paiPanTypeId' | 'type1' | 'type2'> &
  Partial<Pick<PaiPan, 'type1Name' | 'type2Name' | 'shareKey'>>;

/** The page that shows a chart on the web. */
function chartLink({id, shareKey}: Shared) {
  const {shareDomain, shareModule, shareAction, shareGid} = Config.share.config;
  const page = [shareDomain, shareModule, shareAction, shareGid, Config.chatRoomId, id].join('/');
  return `${App.network.agreement}${page}.html${shareKey ? `?key=${shareKey}` : ''}`;
}

/** The words of a link for a chart that isn't a cast: its kind first, and then the question. */
function titleOf({paiPanTypeId, type2, ...paipan}: Shared) {
  if (isOfBirth(paiPanTypeId)) return 'hePan' in paipan && paipan.hePan ? 'shareTitle1' : 'birthShareTitle';
  if (!isXsPaiPan(paiPanTypeId)) return undefined;
  if (XsPaiPanUtil.isMianXiang(type2)) return 'faceShareTitle';
  return XsPaiPanUtil.isHuXing(type2) ? 'huXingShareTitle' : 'handShareTitle';
}

/** An unpublished chart can be read only with the key that `PaiPanService.getShareKey` answers to its owner. */
export function getShareData(paipan: Shared): ShareRecord {
  const asked = paipan.desc || paipan.myDescribe;
  const link = {webpageUrl: chartLink(paipan), thumbImage: Config.share.config.shareThumbImage};
  const title = titleOf(paipan);
  if (title) {
    const desc = asked || categoryText({type1Name: '', type2Name: '', ...paipan}) || t('bus.paiPan.share.look');
    return {title: t(`private.share.${title}`), desc, ...link};
  }
  return {
    // Translated before the question joins it, which stays as it was written.
    title: asked ? readable(t('bus.paiPan.share.lab1')) + asked : t('bus.paiPan.share.empty'),
    desc: t('private.share.shareTitle'),
    ...link,
  };
}
