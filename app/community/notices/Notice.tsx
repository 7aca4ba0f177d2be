import {AdvertStatisticManager} from '../../entrance/adverts/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {Dialog} from '../../ground/kit/Dialog.tsx';
import {showOverlay} from '../../ground/kit/overlay.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {Config} from '../../ground/shell/Config.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {get, put, remove} from '../../ground/shell/storage.ts';
import {noticeStore, type SiteNotice} from './NoticeStore.ts';

const JUMP_TYPE = {inner: 1, out: 2} as const;

/** The notice that waits to pop up, and the last one that did. */
const [PENDING, SHOWN] = ['showNotice', 'shownNotice'];

/** The newest one, which stands above the messages also while there is no network. */
const NEWEST = 'noticeNews';

/** Nobody waits for these, and nobody misses them. */
const unheard = () => {};
const os = () => ({os: Config.system});

/** Asks for what is to pop up. It does so at the next start, and never twice. */
async function showNoticeCheck() {
  const {notice} = await ask('siteNotice2', 'showNoticeCheck', os());
  const last = await get<number>(SHOWN, 1).catch(() => 0);
  if (notice && notice.id > (last ?? 0)) put(PENDING, 1, notice);
  else remove(PENDING, 1);
}

async function selectUnReadNotice() {
  const {notice, unReadNum} = await ask('siteNotice2', 'getUnReadTip', os());
  noticeStore.setNotice(notice);
  if (notice) put(NEWEST, 1, notice);
  else remove(NEWEST, 1);
  if (notice) noticeStore.setUnReadNum(unReadNum);
}

/** Opens what a notice is about: a page of the app, one of the web, or the notice itself. */
export function jumpToFun(notice: Pick<SiteNotice, 'jumpType' | 'jumpPath'> & Partial<SiteNotice>) {
  const {jumpType, jumpPath, parameter, refer} = notice;
  if (jumpType === JUMP_TYPE.inner) return gotoNamed(jumpPath, parameter);
  if (jumpType === JUMP_TYPE.out) return gotoNamed('webViewPage', {url: jumpPath, refer});
  return gotoCheck('noticeDetailPage', undefined, {notice: notice as SiteNotice});
}

/**
 * The notice that earlier runs have left to show. A notice that comes in this one is for the next start, however late the windows
 * are.
 */
let waiting: Promise<SiteNotice | undefined> | undefined;

/** Shows the notice that waits, and answers whether the user has closed it and stays where they are. */
export async function popUpNotice(): Promise<boolean> {
  const kept = await waiting;
  if (!kept || kept.id <= ((await get<number>(SHOWN, 1).catch(() => 0)) ?? 0)) return true;
  // It may have been withdrawn since.
  const {notice} = await ask('siteNotice2', 'getNotice', {noticeId: kept.id}).catch(() => ({notice: undefined}));
  if (!notice) return true;
  put(SHOWN, 1, notice.id);
  remove(PENDING, 1);
  ask('siteNotice2', 'popupNotice', {id: notice.id}).catch(unheard);
  AdvertStatisticManager.addShowPopupAdvEvent(notice);
  return new Promise(resolve => {
    const open = () => {
      resolve(false);
      ask('siteNotice2', 'updateClickNum', {id: notice.id}).catch(unheard);
      AdvertStatisticManager.clickPopupAdvEvent(notice);
      jumpToFun(notice).catch(unheard);
    };
    const dialog = (
      <Dialog
        picture={!!notice.picture && <PicturesView sources={[{url: notice.picture, type: 'image'}]} maxWidth={252} />}
        title={notice.subject}
        message={notice.content}
        textAlign="left"
        buttons={[{text: '知道了'}, {text: '查看', onPress: open}]}
      />
    );
    // A press on 查看 is told a moment after the dialog has closed.
    showOverlay(dialog).closed.then(() => setTimeout(() => resolve(true)));
  });
}

export const Notice = {
  showNoticeCheck: () => showNoticeCheck().catch(unheard),
  selectUnReadNotice: () => selectUnReadNotice().catch(unheard),
  jumpToFun,

  readNotice({id, isUnRead}: SiteNotice) {
    if (isUnRead) noticeStore.setUnReadNum(noticeStore.unReadNum - 1);
    ask('siteNotice2', 'readNotice', {id, isUnRead}).catch(unheard);
  },

  /** Keeps the count true from now on. */
  initNotice() {
    waiting = get<SiteNotice>(PENDING, 1).catch(() => undefined);
    void get<SiteNotice>(NEWEST, 1).then(noticeStore.recall, unheard);
    const {login, manualLoginSuccess, autoLoginSuccess} = ListenerManager.NAME;
    for (const success of [manualLoginSuccess, autoLoginSuccess]) emitter.addListener(success, Notice.showNoticeCheck);
    // Guests get them, too. A user whom the phone logs in by itself has just asked.
    void currentLogin.settled().then(() => void (currentLogin.isLogged() || Notice.showNoticeCheck()));
    emitter.addListener('selectNewsList', Notice.selectUnReadNotice);
    emitter.addListener('allNewsRead', () => noticeStore.setUnReadNum(0));
    emitter.addListener(login, isLogged => !isLogged && noticeStore.setUnReadNum(0));
  },
};
