/*
 * Draws a comment and, indented below it, one level of replies held in a `Replies` store. Answers
 * to either go through `answer`, which waits for the page's request and adds the record it
 * returns. As an observer the component redraws when the store changes.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {readable} from '../../shell/I18n.ts';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Press} from '../Press.tsx';
import {type CommentRecord, isLocked} from './comment.ts';
import {CommentItemView, type CommentLook} from './CommentItemView.tsx';
import {Replies} from './Replies.ts';

export type CommentActions = {
  /** Answers a comment, or a reply below the comment with the id `parentId`. */
  reply(text: string, target: CommentRecord, parentId: number): Promise<CommentRecord>;
  /** Told of a like; nobody waits for what comes of it. */
  upComment(id: number): unknown;
  /**
   * Without this a press on the line that unfolds the replies does nothing.
   */
  loadSubComments?(id: number): Promise<readonly CommentRecord[]>;
};

type ItemProps = CommentActions & CommentLook & {item: CommentRecord; onUpComment(): void};

/** A comment with its replies. */
export const ItemView = observer(function ItemView(props: ItemProps) {
  const {item, onUpComment, reply, upComment, loadSubComments, ...look} = props;
  const replies = useReplies(item);
  // An answer to comment 1 itself is sent with the parent 0, one to reply 11 below it with the
  // parent 1. If the request fails, `add` isn't reached and the error goes on to
  // `CommentItemView`, which reports it.
  const answer = async (text: string, target: CommentRecord) =>
    replies.add(await reply(text, target, target === item ? 0 : item.id));
  // The replies of a locked comment are hidden along with its text. They are keyed by position, so
  // a liked reply, which is a new record, keeps its row.
  return (
    <>
      <CommentItemView {...look} item={item} onUpComment={onUpComment} replyComment={text => answer(text, item)} />
      {!isLocked(item) && (
        <View style={styles.replies}>
          {replies.shown.map((record, index) => (
            <CommentItemView
              {...look}
              key={`sub_${index}`}
              isSubPost
              item={record}
              onUpComment={() => {
                // Shown at once, without waiting for the request.
                replies.like(record);
                upComment(record.id);
              }}
              replyComment={text => answer(text, record)}
            />
          ))}
          {replies.fetching && (
            <ActivityIndicator aria-label={readable('加载中', true)} color={colours.faint} style={styles.more} />
          )}
          {!replies.fetching && replies.hidden > 0 && (
            <Press
              style={styles.more}
              onPress={() => loadSubComments && void replies.expand(() => loadSubComments(item.id))}
            >
              <AdaptorText style={[styles.moreText, {color: colours.accentStrong}]}>
                展开 {replies.hidden} 条回复
              </AdaptorText>
            </Press>
          )}
        </View>
      )}
    </>
  );
});

/** Liking a comment makes another record of it but leaves its replies as they are; loading it anew brings others. */
function useReplies(item: CommentRecord) {
  const {subPost, subPostsSum} = item;
  const [held, hold] = useState(() => ({subPost, subPostsSum, replies: new Replies(item)}));
  // `liked` copies both fields, so the store survives a like. A reload brings another `subPost`
  // object and with it a new store.
  if (held.subPost === subPost && held.subPostsSum === subPostsSum) return held.replies;
  const next = {subPost, subPostsSum, replies: new Replies(item)};
  // State set while rendering makes React render again at once; the comparison above then holds,
  // which ends the loop.
  hold(next);
  return next.replies;
}

const styles = StyleSheet.create({
  replies: {marginLeft: 36},
  more: {alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center'},
  moreText: {fontSize: type.side},
});
