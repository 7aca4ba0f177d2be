export type {CommentRecord} from './comment.ts';
export {CommentList, type CommentListRef} from './CommentList.tsx';
