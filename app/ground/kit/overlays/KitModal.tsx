import {createContext, type ReactElement, useContext} from 'react';
import {showOverlay} from '../overlay.tsx';
import {useBackKey} from '../useBackKey.ts';

/** One modal of the kit. Whatever it is asked, it closes itself and never another one, and only once. */
export class KitModal {
  private leaving: Promise<void> | undefined;
  private readonly leave: () => Promise<unknown> | undefined;
  private readonly remove: () => void;

  constructor(leave: () => Promise<unknown> | undefined, remove: () => void) {
    this.leave = leave;
    this.remove = remove;
  }

  /** From its first closing on nothing can be chosen in it any more. */
  get isLeaving() {
    return this.leaving !== undefined;
  }

  /** Settles when the modal has left the screen. */
  close = (): Promise<void> => {
    // Whatever goes wrong on its way out, it leaves.
    this.leaving ??= Promise.resolve().then(this.leave).then(this.remove, this.remove);
    return this.leaving;
  };

  /** Closes, and runs the chosen action after that: it may open the next sheet. A second choice meanwhile counts for nothing. */
  choose(action?: () => void) {
    if (!this.isLeaving) void this.close().then(action);
  }

  /** Runs the action and then closes, for dialogs whose callers rely on that order. */
  answer(action?: () => void) {
    if (this.isLeaving) return;
    // Nothing moves before the action has run, and a second answer is too late from here on.
    void this.close();
    action?.();
  }
}

const open: KitModal[] = [];
const ModalContext = createContext<KitModal | undefined>(undefined);

/** The modals of the kit, one above the other. Views inside a modal close it through `useModal`. */
export const KitModals = {
  /** `leave` plays the closing animation. */
  showModal(view: ReactElement, leave?: () => Promise<unknown>): KitModal {
    const modal = new KitModal(
      () => leave?.(),
      () => {
        open.splice(open.indexOf(modal), 1);
        overlay.close();
      },
    );
    open.push(modal);
    const overlay = showOverlay(<ModalContext value={modal}>{view}</ModalContext>, {place: 'fill', dismissible: false});
    return modal;
  },

  /** Closes the topmost modal; one that is already leaving still counts as the topmost. */
  closeLastModel(_animated?: boolean, afterClose?: () => void) {
    void open.at(-1)?.close().then(afterClose);
  },

  closeLastAnimatedModal: () => open.at(-1)?.close() ?? Promise.resolve(),
};

/** The modal in which the calling view is drawn. */
export function useModal(): KitModal {
  const modal = useContext(ModalContext);
  if (!modal) throw new Error('This view is drawn in a modal of the kit');
  return modal;
}

export {useBackKey as useBackHandlerListener};

export function useModalBackHandler(callback?: () => void) {
  const modal = useModal();
  useBackKey(() => {
    callback?.();
    void modal.close();
    return true;
  });
}
