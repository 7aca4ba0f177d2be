import {DialogCard} from '../../ground/kit/overlays/DialogCard.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {type OverlayHandle, showOverlay} from '../../ground/kit/overlay.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {getStyle} from '../../ground/skins/index.ts';
import type {StyleProp, ViewStyle} from 'react-native';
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

type ChoiceModalProps = {
  text?: string;
  textYes: string;
  textNo?: string;
  /** Leaves only "yes". */
  isDisplayNo?: boolean;
  onPressDo?(): void;
  onPressDoNot?(): void;
  /** Stands before the text. */
  cName?: string;
  checkView?: StyleProp<ViewStyle>;
};

/** A question with one or two answers. */
export function ChoiceModal({text = '', textYes, textNo = '', isDisplayNo, cName = '', ...rest}: ChoiceModalProps) {
  const {bottomColor = '#00AAEE', viewBackgroundColor} = getStyle('downloadStyle').choicePageStyle;
  const yes = {text: textYes, style: {color: bottomColor}, onPress: () => rest.onPressDo?.()};
  const no = {text: textNo, style: {color: '#222222'}, onPress: () => rest.onPressDoNot?.()};
  return (
    <DialogCard
      message={cName + text}
      buttons={isDisplayNo ? [yes] : [no, yes]}
      style={rest.checkView ?? {width: 280, minHeight: 110, backgroundColor: viewBackgroundColor}}
    />
  );
}

/** Asks, and closes with either answer. */
export function askChoice({onPressDo, onPressDoNot, ...rest}: ChoiceModalProps) {
  const closeThen = (run?: () => void) => () => {
    overlay.close();
    run?.();
  };
  const question = <ChoiceModal {...rest} onPressDo={closeThen(onPressDo)} onPressDoNot={closeThen(onPressDoNot)} />;
  const overlay: OverlayHandle = show(question, getStyle('downloadStyle').choicePageStyle);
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
    btnSource: isDisplayNo ? [act] : [{text: put(later), textColor: '#222222'}, act],
  });
}

/** Asks to install another app's package. */
export function newShowInstall(isDisplayNo: boolean | undefined, onYes: () => void, cName = '') {
  askChoice({
    cName,
    text: t(cName ? 'public.download.downloadSucc' : 'public.download.downloadedText'),
    textYes: t('public.download.newInstall'),
    textNo: t('public.download.laterInstall'),
    isDisplayNo,
    onPressDo: onYes,
  });
}
