import type {ReactElement} from 'react';
import {type OverlayHandle, type OverlayOptions, showOverlay} from '../overlay.tsx';

const open = new Map<number, OverlayHandle>();
let next = 1;

/** Overlays by a number that never means another one, in the order of their opening. */
export const ModalUtil = {
  showModal(view: ReactElement, options: OverlayOptions = {}) {
    const number = next++;
    const onClose = () => {
      open.delete(number);
      options.onClose?.();
    };
    open.set(number, showOverlay(view, {place: 'fill', dismissible: false, ...options, onClose}));
    return number;
  },

  updateModal: (number: number, view: ReactElement) => open.get(number)?.update(view),
  /** Only the one that was opened last, and nothing when it has closed since. */
  updateLastModal: (view: ReactElement) => ModalUtil.updateModal(next - 1, view),
  closeModal: (number: number) => open.get(number)?.close(),
  closeLastModel: () => [...open.values()].at(-1)?.close(),

  closeAll() {
    // What an overlay opens as it closes isn't among them.
    const all = [...open.values()];
    for (const overlay of all) overlay.close();
  },
};
