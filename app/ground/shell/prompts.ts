import type {ReactElement} from 'react';
import {slot} from './slot.ts';

type Confirm = {
  title: string;
  content: string;
  textAlign?: 'left' | 'center';
  /** Every button closes the dialog; `fun` runs before. */
  btnSource: readonly {text: string; textColor?: string; fun?(): void}[];
};

/** The kit's dialogs, for what the shell has to ask. */
export const prompts = slot({
  showCustomConfirm: (_dialog: Confirm) => {},
  /** Opens a full-screen layer and gives its place among the open ones. */
  showModal: (_element: ReactElement): number => -1,
  destroyLastSibling: () => {},
});
export const providePrompts = prompts.fill;
