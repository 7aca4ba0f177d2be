import {runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {type Ref, useImperativeHandle, useState} from 'react';
import {View} from 'react-native';
import {PagedList} from '../PagedList.ts';
import {footOf, PagedRows, type PagedRowsProps} from '../PagedRows.tsx';
import {PlatformUtil} from '../ui/PlatformUtil.ts';
import {type CommentRecord, liked} from './comment.ts';
import type {CommentLook} from './CommentItemView.tsx';
import {type CommentActions, ItemView} from './ItemView.tsx';
import {LoadingIndicator} from './LoadingIndicator.tsx';

export type CommentListRef = {
  refresh(): Promise<void>;
  /** Shows a new comment at the end, unless others are still to come before it. */
  onReply(record: CommentRecord): void;
};

type CommentListProps = CommentLook &
  Omit<CommentActions, 'reply'> &
  Partial<Omit<PagedRowsProps<CommentRecord>, 'ref' | 'list' | 'row'>> & {
    ref?: Ref<CommentListRef>;
    loadComments(page: number, limit: number): Promise<readonly CommentRecord[]>;
    replyComment: CommentActions['reply'];
  };

/** Comments with one level of replies. The page that shows them brings the requests. */
export function CommentList({ref, ...props}: CommentListProps) {
  const {loadComments, replyComment, upComment, loadSubComments, ...others} = props;
  const {authorUserId, textInputModal, commentOnLongPress, avatarComponent, onUnlock, upImage, upActiveImage, ...rest} =
    others;
  const look = {authorUserId, textInputModal, commentOnLongPress, avatarComponent, onUnlock, upImage, upActiveImage};
  const [comments] = useState(
    () => new PagedList<CommentRecord>(({page, limit}) => loadComments(page, limit), {endsEmpty: true}),
  );
  useImperativeHandle(ref, () => ({
    refresh: () => comments.refresh(),
    onReply: record => runInAction(() => void (comments.state === 'end' && comments.rows.push(record))),
  }));
  const like = (comment: CommentRecord) => {
    runInAction(() => void (comments.rows[comments.rows.indexOf(comment)] = liked(comment)));
    upComment(comment.id);
  };
  return (
    <PagedRows
      empty="还没有评论"
      {...rest}
      list={comments}
      keyExtractor={(comment, index) => `${comment.id}_${index}`}
      ItemSeparatorComponent={Separator}
      ListFooterComponent={<Foot comments={comments} />}
      row={comment => (
        <View style={{paddingHorizontal: 15}}>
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

const Foot = observer(function Foot({comments}: {comments: PagedList<CommentRecord>}) {
  return <LoadingIndicator {...footOf(comments, '已经到底了')} text="正在努力加载中..." />;
});

/** Begins past the avatars. */
const Separator = () => (
  <View
    style={{
      height: 1,
      width: PlatformUtil.getScreenWidth() - 69,
      marginLeft: 54,
      marginVertical: 15,
      backgroundColor: '#EFEFEF',
    }}
  />
);
