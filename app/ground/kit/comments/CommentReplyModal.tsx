/*
 * Asks for a reply in a bottom modal. The sheet hands over blank texts as well, so that they are
 * answered with a toast here and never reach `onSubmit`.
 */
import {Modal} from '../modals/Modal.tsx';
import {WritingSheet} from '../sheets/WritingSheet.tsx';
import {Toast} from '../Toast.tsx';

export type ReplyData = {defaultValue?: string; placeHolder?: string};

type ReplyProps = {
  replyData?: ReplyData;
  onSubmit(text: string): void;
  onChangeText?(text: string): void;
  /** Runs however the sheet is closed. */
  onClose?(): void;
};

export const EMPTY = '评论不可为空';

/** Asks for a reply at the bottom of the screen. */
export const CommentReplyModal = {
  show: ({onClose, ...props}: ReplyProps) => Modal.showBottom(<ReplyModal {...props} />, {beforeClose: onClose}),
  // Names no modal, so call it only while the reply is the last one open.
  close: () => Modal.closeLast(),
};

/**
 * With `||` an empty `placeHolder` gets the default too.
 */
const ReplyModal = ({replyData: {defaultValue, placeHolder} = {}, onSubmit, onChangeText}: ReplyProps) => (
  <WritingSheet
    defaultValue={defaultValue}
    placeholder={placeHolder || '说说你的看法'}
    aria-label={placeHolder || '评论'}
    maxLength={300}
    onChangeText={onChangeText}
    action="发布"
    sendsBlank
    onSend={text => (text.trim() ? onSubmit(text) : Toast.show(EMPTY))}
  />
);
