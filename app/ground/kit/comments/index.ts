export type {CommentRecord} from './comment.ts';
export {CommentItemView} from './CommentItemView.tsx';
export {CommentList, type CommentListRef} from './CommentList.tsx';
export {ItemView} from './ItemView.tsx';
