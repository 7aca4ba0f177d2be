export type {CommentRecord} from './comment.ts';
export {CommentItemView} from './CommentItemView.tsx';
export {CommentList, type CommentListRef} from './CommentList.tsx';
export {CommentReplyModal} from './CommentReplyModal.tsx';
export {ItemView} from './ItemView.tsx';
