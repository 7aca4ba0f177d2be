import type {TextStyle} from 'react-native';
import {StyleSheet} from 'react-native';
import {t} from '../shell/I18n.ts';
import {scaleSizeH, scaleSizeW} from '../shell/scaling.ts';
import {DialogCard} from './overlays/DialogCard.tsx';
import type {OverlayHandle} from './overlay.tsx';
import {pushOverlay} from './overlays/overlayStack.ts';
import {type PictureSource, type PictureStyle, PictureView} from './PictureView.tsx';

const BUTTON = '#00AAEE';

type ConfirmOptions = {
  titleImage?: {source: PictureSource; style?: PictureStyle};
  title?: string;
  content?: string;
  /** From left to right. A button without `fun` only closes. */
  btnSource?: readonly {text: string; textColor?: string; fun?(): void}[];
  showCloseBtn?: boolean;
  textAlign?: TextStyle['textAlign'];
  fontWeight?: TextStyle['fontWeight'];
};

/** Asks before something is done. The chosen action runs first, then the dialog closes. */
export function showCustomConfirm({
  titleImage,
  title = '温馨提示',
  content = '是否确认操作？',
  btnSource = confirmOrCancel(),
  showCloseBtn = false,
  textAlign = 'center',
  fontWeight = 'normal',
}: ConfirmOptions = {}) {
  const close = () => overlay.close();
  const overlay = pushOverlay(
    <DialogCard
      // 30 above the middle.
      style={{width: scaleSizeW(570), marginBottom: 60}}
      picture={titleImage && <PictureView source={titleImage.source} style={titleImage.style ?? styles.picture} />}
      title={title}
      message={content}
      messageStyle={{textAlign, fontWeight}}
      onClose={showCloseBtn ? close : undefined}
      buttonHeight={scaleSizeH(80)}
      buttons={btnSource.map(({text, textColor = BUTTON, fun}) => ({
        text,
        style: {color: textColor},
        onPress: () => runThenClose(fun, close),
      }))}
    />,
    {place: 'center', dim: 'rgba(0, 0, 0, 0.4)'},
  );
}

/** Confirm or cancel, with our usual words. */
export const showConfirm = (callBack?: () => void) => showCustomConfirm({btnSource: confirmOrCancel(callBack)});

const confirmOrCancel = (fun?: () => void) => [
  {text: t('public.confirm.confirm'), fun},
  {text: t('public.confirm.cancel')},
];

type DeleteContent = {title: string; content: string; showCloseBtn?: boolean; buttonArray: readonly {text: string}[]};

const open: OverlayHandle[] = [];

/** Asks with a row of buttons and reports which one was pressed. */
export const DeleteModal = {
  get isModalExist() {
    return open.length > 0;
  },

  show({title, content, showCloseBtn = false, buttonArray}: DeleteContent, onClick?: (index: number) => void) {
    const close = () => overlay.close();
    const overlay = pushOverlay(
      <DialogCard
        style={styles.delete}
        title={title}
        message={content}
        onClose={showCloseBtn ? close : undefined}
        buttonHeight={scaleSizeH(80)}
        buttons={buttonArray.map(({text}, index) => ({
          text,
          style: {color: BUTTON},
          onPress: () => runThenClose(() => onClick?.(index), close),
        }))}
      />,
      {place: 'center', dim: 'rgba(0,0,0,0.3)', onClose: () => void open.splice(open.indexOf(overlay), 1)},
    );
    open.push(overlay);
  },

  close: () => open.at(-1)?.close(),
};

/** A dialog must not stay over the app because its action failed. */
export function runThenClose(action: (() => void) | undefined, close: () => void) {
  try {
    action?.();
  } finally {
    close();
  }
}

const styles = StyleSheet.create({
  picture: {width: 74, height: 106, marginTop: 15},
  delete: {alignSelf: 'stretch', marginHorizontal: 20, borderWidth: StyleSheet.hairlineWidth, borderColor: '#ccc'},
});
