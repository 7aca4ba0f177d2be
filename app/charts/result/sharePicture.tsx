import type {HostInstance} from 'react-native';
import type {PaiPan} from '../paipan/index.ts';
import {SnapFoot, SnapHead, SnapShot, shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {PublicState, waitUnderOverlay} from '../../ground/network/indicators.ts';
import {t} from '../../ground/shell/I18n.ts';
import {getShareData} from './shareRecord.ts';

/** A page that can get ready for its picture. */
type Pictured = {
  readonly paipan: PaiPan;
  readonly captureView: HostInstance | null;
  readonly pageView: HostInstance | null;
  picture(isPictured: boolean): void;
  stretch(): void;
};

/** The parts that aren't for a picture have gone by then. */
const CLEARED = 200;
/** Answers that were below the edge come in with the higher page. */
const DRAWN = 600;
const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** The chart, or the page with all its answers, as one picture, which can be shared or kept. */
export async function sharePicture(page: Pictured, isWhole: boolean) {
  const done = waitUnderOverlay(() => PublicState.showState(t('bus.reply.resultPage.drawing')));
  page.picture(true);
  await wait(CLEARED);
  if (isWhole) {
    page.stretch();
    await wait(DRAWN);
  }
  const frame = {header: <SnapHead />, footer: <Foot page={page} />, isNotSave: true};
  // The page may have been left meanwhile.
  const view = isWhole ? page.pageView : page.captureView;
  const picture = view && (await SnapShot.framed(view, frame).catch(() => undefined));
  page.picture(false);
  done();
  if (picture) shareManger.shareImage(picture);
}

/**
 * The foot only leads people to the chart who may read it anyway: a picture must not open what its owner has kept to themselves.
 */
function Foot({page: {paipan}}: {page: Pictured}) {
  return paipan.id > 0 && (paipan.isOpen || paipan.shareKey) ? (
    <SnapFoot link={getShareData(paipan).webpageUrl} text={t('bus.reply.resultPage.scanChart')} />
  ) : (
    <SnapFoot link={DomainUtil.getUrl('/')} text={t('bus.reply.resultPage.scanApp')} />
  );
}
