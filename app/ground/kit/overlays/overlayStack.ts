import type {ReactElement} from 'react';
import {Log} from '../../shell/Log.ts';
import {type OverlayHandle, type OverlayOptions, showOverlay} from '../overlay.tsx';

const stack: OverlayHandle[] = [];

/** How many overlays of the stack are open. */
export let elementsLen = 0;

/**
 * The open dialogs by position, the oldest at 0. Positions move down when a lower dialog closes: a dialog that has to close
 * itself uses `pushOverlay` and keeps its handle.
 */
export function showModal(element: ReactElement) {
  pushOverlay(element);
  return elementsLen - 1;
}

/** As `showModal`, with a handle that always means this overlay, wherever it stands in the stack. */
export function pushOverlay(element: ReactElement, options: OverlayOptions = {}): OverlayHandle {
  const overlay = showOverlay(element, {
    place: 'fill',
    dismissible: false,
    ...options,
    onClose() {
      stack.splice(stack.indexOf(overlay), 1);
      elementsLen = stack.length;
      options.onClose?.();
    },
  });
  elementsLen = stack.push(overlay);
  return overlay;
}

export const updateModalByLastView = (element: ReactElement) => stack.at(-1)?.update(element);

export function updateModalByIndex(index: number, element: ReactElement) {
  if (stack[index]) stack[index].update(element);
  else Log.debug('你需要更新的ui组件不存在');
}

export const destroyLastSibling = () => stack.at(-1)?.close();

export function destroySiblingByIndex(index: number) {
  if (stack[index]) stack[index].close();
  else Log.debug('你要关闭的弹框组件不存在');
}

/** Where an overlay stands now; -1 once it has closed. */
export const positionOf = (overlay: OverlayHandle) => stack.indexOf(overlay);
export const overlayAt = (index: number): OverlayHandle | undefined => stack[index];
