/** A comment, or a reply below one. */
export type CommentRecord = {
  id: number;
  user: {id: number; name: string; headPhotoSource: string};
  text: string;
  postTime: number;
  upSum?: number;
  isUp?: boolean;
  /** Tenths of a coin */
  price?: number;
  isBuy?: boolean;
  /** The person whom it answers, if it was written to another reply. */
  preUserName?: string;
  /** One of the replies, sent along with the comment. */
  subPost?: CommentRecord;
  subPostsSum?: number;
};

export const isLocked = ({price = 0, isBuy}: CommentRecord) => price > 0 && !isBuy;

export const liked = (record: CommentRecord): CommentRecord => ({
  ...record,
  upSum: (record.upSum ?? 0) + 1,
  isUp: true,
});
