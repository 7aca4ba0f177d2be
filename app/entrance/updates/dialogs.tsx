import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {showOverlay} from '../../ground/kit/overlay.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {getStyle} from '../../ground/skins/index.ts';
import {DownloadModal, type DownloadModalProps} from './DownloadModal.tsx';
import {LoadProgressModal, type ProgressProps} from './LoadProgressModal.tsx';

type Cover = {coverBackgroundColor?: string; opacity?: number};

/** The colour behind a dialog, with its opacity as the last two digits. */
function dimOf({coverBackgroundColor = '#8A8A8A', opacity = 0.6}: Cover) {
  const alpha = Math.round(opacity * 255)
    .toString(16)
    .padStart(2, '0');
  return /^#[\da-f]{6}$/i.test(coverBackgroundColor) ? coverBackgroundColor + alpha : coverBackgroundColor;
}

const show = (element: React.ReactElement, style: Cover) =>
  showOverlay(element, {dim: dimOf(style), dismissible: false});

type Choice = {
  text: string;
  textYes: string;
  textNo?: string;
  /** Leaves only "yes". */
  isDisplayNo?: boolean;
  onPressDo?(): void;
  /** Also when the question is closed without an answer. */
  onPressDoNot?(): void;
};

/** A question with one or two answers. */
export async function askChoice({text, textYes, textNo = '', isDisplayNo = false, onPressDo, onPressDoNot}: Choice) {
  let act = onPressDoNot;
  const yes = {text: textYes, fun: () => void (act = onPressDo)};
  const btnSource = isDisplayNo ? [yes] : [{text: textNo}, yes];
  await showCustomConfirm({title: '', content: text, btnSource, dismissible: !isDisplayNo}).closed;
  act?.();
}

/** Offers an update. */
export const showOffer = (props: DownloadModalProps) =>
  show(<DownloadModal {...props} />, getStyle('downloadStyle').downloadPageStyle);

export function showProgress(props: ProgressProps) {
  const overlay = show(<LoadProgressModal {...props} />, getStyle('downloadStyle').loadProgressPageStyle);
  return {close: overlay.close, update: (next: ProgressProps) => overlay.update(<LoadProgressModal {...next} />)};
}

/** What a download has brought. */
export const DOWNLOADED = {package: 1, bundle: 2, unusable: 3, forged: 4, iosBundle: 5} as const;

const failed = {later: 'laterCancel', now: 'newCancel', content: 'updateErrorText'};
const prompts = {
  [DOWNLOADED.package]: {later: 'laterInstall', now: 'newInstall', content: 'downloadedText'},
  [DOWNLOADED.bundle]: {later: 'laterRestart', now: 'newRestart', content: 'restartText'},
  [DOWNLOADED.unusable]: failed,
  [DOWNLOADED.forged]: failed,
  [DOWNLOADED.iosBundle]: {later: 'iosLaterRestart', now: 'iosNewRestart', content: 'iosRestartText'},
};

/** Asks to install or to restart, or tells that an update has failed. */
export function showInstall(
  isDisplayNo: boolean | undefined,
  action: (() => void) | undefined,
  kind: keyof typeof prompts,
) {
  const {later, now, content} = prompts[kind];
  const put = (name: string) => t(`public.download.${name}`);
  const act = {text: put(now), fun: action};
  showCustomConfirm({
    title: put('title'),
    content: put(content),
    dismissible: !isDisplayNo,
    btnSource: isDisplayNo ? [act] : [{text: put(later)}, act],
  });
}

/** Asks to install another app's package. */
export function newShowInstall(isDisplayNo: boolean | undefined, onYes: () => void, cName = '') {
  void askChoice({
    text: cName + t(cName ? 'public.download.downloadSucc' : 'public.download.downloadedText'),
    textYes: t('public.download.newInstall'),
    textNo: t('public.download.laterInstall'),
    isDisplayNo,
    onPressDo: onYes,
  });
}
