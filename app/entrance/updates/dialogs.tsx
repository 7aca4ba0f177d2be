/*
 * Puts the dialogs around an update on the screen: the offer, the progress of a download, and the
 * questions that come with them. Offer and progress are overlays whose handle goes back to the
 * caller. The questions go through `showCustomConfirm`: `askChoice` waits until it has closed
 * before it runs the chosen action, while `showInstall` gives its action straight to the button.
 */
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {showOverlay} from '../../ground/kit/overlay.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {DownloadModal, type DownloadModalProps} from './DownloadModal.tsx';
import {LoadProgressModal, type ProgressProps} from './LoadProgressModal.tsx';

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
  // The refusal is preset, so the "no" button needs no function of its own, and closing without an
  // answer ends the same way. Pressing "yes" merely swaps the action, which runs after the
  // closing.
  let act = onPressDoNot;
  const yes = {text: textYes, fun: () => void (act = onPressDo)};
  const btnSource = isDisplayNo ? [yes] : [{text: textNo}, yes];
  await showCustomConfirm({title: '', content: text, btnSource, dismissible: !isDisplayNo}).closed;
  act?.();
}

/** Offers an update. */
export const showOffer = (props: DownloadModalProps) =>
  showOverlay(<DownloadModal {...props} />, {dismissible: 'byKey'});

export function showProgress(props: ProgressProps) {
  // The user can't dismiss this overlay, so whoever opened it has to call `close`. `update`
  // replaces all the props instead of merging them: `next` must be complete.
  const overlay = showOverlay(<LoadProgressModal {...props} />, {dismissible: false});
  return {close: overlay.close, update: (next: ProgressProps) => overlay.update(<LoadProgressModal {...next} />)};
}

/** What a download has brought. */
export const DOWNLOADED = {package: 1, bundle: 2, unusable: 3, forged: 4, iosBundle: 5} as const;

/**
 * Shared by unusable and forged files, so the user reads the same text for both.
 */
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
  // With a name, the name stands directly before the text; without one, a general text is used.
  void askChoice({
    text: cName + t(cName ? 'public.download.downloadSucc' : 'public.download.downloadedText'),
    textYes: t('public.download.newInstall'),
    textNo: t('public.download.laterInstall'),
    isDisplayNo,
    onPressDo: onYes,
  });
}
