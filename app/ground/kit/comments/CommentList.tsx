/*
 * Loads comments page by page into one observable list and draws an `ItemView` for each. A like
 * replaces the record in that list before the page is told, and a page can refresh the list or add
 * a comment through the ref.
 */
import {runInAction} from 'mobx';
import {type ComponentProps, type Ref, useImperativeHandle, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {colours, space} from '../../skins/look.ts';
import {PagedList} from '../PagedList.ts';
import {PagedRows} from '../PagedRows.tsx';
import {WaitingRows} from '../Waiting.tsx';
import {type CommentRecord, liked} from './comment.ts';
import type {CommentLook} from './CommentItemView.tsx';
import {type CommentActions, ItemView} from './ItemView.tsx';

export type CommentListRef = {
  refresh(): Promise<void>;
  /** Shows a new comment at the end, unless others are still to come before it. */
  onReply(record: CommentRecord): void;
};

type CommentListProps = CommentLook &
  Omit<CommentActions, 'reply'> &
  Partial<Omit<ComponentProps<typeof PagedRows<CommentRecord>>, 'ref' | 'list' | 'row'>> & {
    ref?: Ref<CommentListRef>;
    loadComments(page: number, limit: number): Promise<readonly CommentRecord[]>;
    replyComment: CommentActions['reply'];
  };

/** Comments with one level of replies. The page that shows them brings the requests. */
export function CommentList({ref, ...props}: CommentListProps) {
  // The props go three ways: requests stay here, the look goes to each row, and the rest goes to
  // `PagedRows`.
  const {loadComments, replyComment, upComment, loadSubComments, ...others} = props;
  const {authorUserId, textInputModal, commentOnLongPress, avatarComponent, onUnlock, ...rest} = others;
  const look = {authorUserId, textInputModal, commentOnLongPress, avatarComponent, onUnlock};
  // Made once, with the `loadComments` of the first render; a later function isn't picked up.
  const [comments] = useState(
    () => new PagedList<CommentRecord>(({page, limit}) => loadComments(page, limit), {endsEmpty: true}),
  );
  // A comment that comes before the end is reached is dropped, not queued. Appended early, it
  // would stand ahead of older ones.
  useImperativeHandle(ref, () => ({
    refresh: () => comments.refresh(),
    onReply: record => runInAction(() => void (comments.state === 'end' && comments.rows.push(record))),
  }));
  // The copy keeps the same `subPost` and `subPostsSum`, by which `ItemView` knows that its
  // replies may stay.
  const like = (comment: CommentRecord) => {
    runInAction(() => void (comments.rows[comments.rows.indexOf(comment)] = liked(comment)));
    upComment(comment.id);
  };
  // `rest` comes after `empty`, which a page may thus replace, but before `list` and the other
  // props, which it may not. The index in the key keeps keys distinct if two pages bring the same
  // comment.
  return (
    <PagedRows
      empty="还没有评论"
      {...rest}
      list={comments}
      keyExtractor={(comment, index) => `${comment.id}_${index}`}
      waiting={<WaitingRows picture="round" />}
      ItemSeparatorComponent={Separator}
      row={comment => (
        <View style={styles.row}>
          <ItemView
            {...look}
            {...{upComment, loadSubComments}}
            item={comment}
            onUpComment={() => like(comment)}
            reply={replyComment}
          />
        </View>
      )}
    />
  );
}

/** Begins past the avatars. */
const Separator = () => <View style={styles.line} />;

const styles = StyleSheet.create({
  row: {paddingHorizontal: space.padding, paddingVertical: 14},
  line: {height: 1, marginLeft: space.padding + 36, marginRight: space.padding, backgroundColor: colours.hairline},
});
