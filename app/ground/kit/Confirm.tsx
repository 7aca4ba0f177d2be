import type {ReactNode} from 'react';
import {t} from '../shell/I18n.ts';
import {Dialog, type DialogProps} from './Dialog.tsx';
import {type OverlayOptions, showOverlay} from './overlay.tsx';
import {type PictureSource, type PictureStyle, PictureView} from './PictureView.tsx';
import {askedUntil} from './press/asking.ts';

type ConfirmOptions = Pick<DialogProps, 'title' | 'textAlign'> &
  Pick<OverlayOptions, 'onClose' | 'dismissible'> & {
    titleImage?: {source: PictureSource; style?: PictureStyle};
    content?: ReactNode;
    /** The way out first, the act last. `fun` runs when the dialog is gone. */
    btnSource?: readonly {text: string; danger?: boolean; fun?(): unknown}[];
    showCloseBtn?: boolean;
  };

/** A dialog with any buttons. The back key and a press beside it close it and do nothing else, unless it must be answered. */
export function showCustomConfirm({
  titleImage,
  title = '温馨提示',
  content = '是否确认操作？',
  btnSource = [{text: t('public.confirm.cancel')}, {text: t('public.confirm.confirm')}],
  showCloseBtn,
  textAlign,
  ...options
}: ConfirmOptions = {}) {
  return showOverlay(
    <Dialog
      picture={titleImage && <PictureView source={titleImage.source} style={titleImage.style ?? PICTURE} />}
      title={title}
      message={content}
      textAlign={textAlign}
      buttons={btnSource.map(({fun, ...button}) => ({...button, onPress: fun}))}
      closable={showCloseBtn}
    />,
    options,
  );
}

const PICTURE = {width: 74, height: 106};

type Question = {
  title: string;
  content?: string;
  /** Names the act: 删除, 支付 ¥30. */
  action: string;
  /** The way out, where 取消 could be taken for the act. */
  wayOut?: string;
  /** For acts that can't be taken back. */
  danger?: boolean;
  /** Takes the question back where there is nothing left to decide. */
  signal?: AbortSignal;
};

/** Asks before something is done: `if (await confirm({title: '删除此盘？', action: '删除', danger: true})) …` */
export async function confirm({
  title,
  content = '',
  action,
  wayOut = t('public.confirm.cancel'),
  danger,
  signal,
}: Question) {
  let agreed = false;
  const agree = {text: action, danger, fun: () => void (agreed = true)};
  const dialog = showCustomConfirm({title, content, btnSource: [{text: wayOut}, agree]});
  signal?.addEventListener('abort', () => dialog.close());
  askedUntil(dialog.closed);
  await dialog.closed;
  return agreed;
}
