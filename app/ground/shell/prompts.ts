import {slot} from './slot.ts';

type Confirm = {
  title: string;
  content: string;
  textAlign?: 'left' | 'center';
  /** The way out first, the act last. `fun` runs when the dialog is gone. */
  btnSource: readonly {text: string; fun?(): void}[];
  /** Runs however it is closed. */
  onClose?(): void;
};

/** The kit's dialog, for what the shell has to ask. */
export const prompts = slot({
  showCustomConfirm: (_dialog: Confirm) => {},
  /** Answers whether the user wants the act. */
  confirm: async (_question: {title: string; content: string; action: string}) => false,
});
export const providePrompts = prompts.fill;
