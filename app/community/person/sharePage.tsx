import type {HostInstance} from 'react-native';
import {linkTo} from '../../entrance/links/index.ts';
import {SnapFoot, SnapHead, SnapShot, shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {PublicState, waitUnderOverlay} from '../../ground/network/indicators.ts';
import type {UserData} from './UserPageStore.ts';

/** The parts for the master alone have gone by then. */
const CLEARED = 200;

/** A master's page as a picture for others, with a code that leads to it. `clear` leaves out what nobody else sees. */
export async function sharePage({id, name}: UserData, view: HostInstance | null, clear: (isPictured: boolean) => void) {
  const done = waitUnderOverlay(() => PublicState.showState('正在生成图片'));
  clear(true);
  await new Promise(resolve => setTimeout(resolve, CLEARED));
  const footer = (
    <SnapFoot link={DomainUtil.getUrl(`/?${linkTo('UserDataPage', {userId: id})}`)} text={`看看 ${name} 的主页`} />
  );
  const picture =
    view && (await SnapShot.framed(view, {header: <SnapHead />, footer, isNotSave: true}).catch(() => undefined));
  clear(false);
  done();
  if (picture) shareManger.shareImage(picture);
}
