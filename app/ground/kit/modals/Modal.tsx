/*
 * Gathers the ways to open a dialog, sheet or picker in one object, so that callers need to import
 * nothing else. The entries pass their arguments on to the `show` of the component concerned, and
 * a modal opened here is the same as one opened directly.
 */
import type {ReactElement} from 'react';
import {BottomListPicker, type ListPickerProps} from '../BottomListPicker.tsx';
import {BottomModalContainer, type SheetOptions} from '../sheets/BottomModalContainer.tsx';
import {BottomOptionModal, type BottomOptionProps} from '../sheets/BottomOptionModal.tsx';
import {KitModals} from '../overlays/KitModal.tsx';
import {BottomShareImageModal, type ShareImageProps} from './BottomShareImageModal.tsx';
import {type InfoProps, InfoModal} from './InfoModal.tsx';
import {type WarnProps, WarnModal} from './WarnModal.tsx';

/** Opens the kit's dialogs, sheets and pickers. */
export const Modal = {
  showInfo: (props: InfoProps) => InfoModal.show(props),
  showWarn: (props: WarnProps) => WarnModal.show(props),
  // Ten rows are a default: the spread comes after it, so a number from the caller wins.
  showBottomListPicker: <Item extends {text: string}>(props: ListPickerProps<Item>) =>
    BottomListPicker.show({numberOfLines: 10, ...props}),
  showBottomOptions: (props: BottomOptionProps) => BottomOptionModal.show(props),
  showBottomImageShare: (props: ShareImageProps) => BottomShareImageModal.show(props),
  /** Any view, as the topmost modal at the bottom edge. */
  showBottom: (view: ReactElement, options?: SheetOptions) => BottomModalContainer.show(view, options),
  closeLast: () => KitModals.closeLastModel(),
};
