/*
 * Opens a writing sheet at the bottom, whose send button hands the text directly to the caller's
 * `submit`.
 */
import {BottomModalContainer} from '../sheets/BottomModalContainer.tsx';
import {WritingSheet} from '../sheets/WritingSheet.tsx';

type Props = {placeholder?: string; submit(text: string): void};

/** Asks for a message. */
export const TextInputModule = {
  show: ({placeholder, submit}: Props) =>
    BottomModalContainer.show(
      <WritingSheet placeholder={placeholder} aria-label={placeholder ?? '消息'} action="发送" onSend={submit} />,
    ),
};
