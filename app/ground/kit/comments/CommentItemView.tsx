/*
 * Draws one comment or reply with its writer, its text or an offer to unlock it, its date and a
 * like button. A press on an unlocked row opens an input, whose text passes through `send` to
 * `replyComment`. The input learns from the promise of `send` whether the text got through. The
 * row keeps only a text that failed; likes and new replies are left to the parent, which passes in
 * a new record.
 */
import LockOpen from 'lucide-react-native/icons/lock-open';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {type ReactNode, useRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {Log} from '../../shell/Log.ts';
import {timestampFormat} from '../../shell/timeTexts.ts';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Avatar} from '../Avatar.tsx';
import {Button} from '../Button.tsx';
import {coinText} from '../money.ts';
import {NumberUtil} from '../NumberUtil.ts';
import {Press} from '../Press.tsx';
import {Sign} from '../Sign.tsx';
import {Toast} from '../Toast.tsx';
import {WritingSheet} from '../WritingSheet.tsx';
import {type CommentRecord, isLocked} from './comment.ts';

/**
 * `defaultValue` is the text that failed last, or empty if there is none.
 */
type ReplyData = {defaultValue?: string; placeHolder?: string};

/** What a page decides for all rows of its comments. */
export type CommentLook = {
  /** The writer of the thing that is commented on. */
  authorUserId?: number;
  /** The page's own input in place of the kit's sheet. */
  textInputModal?(options: {onSubmit(text: string): Promise<boolean>; replyData: ReplyData}): void;
  /**
   * Gets `openReply` too, so that a page's own menu can still offer to answer.
   */
  commentOnLongPress?(record: CommentRecord, openReply: () => void): void;
  /**
   * The kit's avatar is drawn if this returns null or undefined.
   */
  avatarComponent?(address: string): ReactNode;
  onUnlock?(record: CommentRecord): void;
};

type CommentItemProps = CommentLook & {
  item: CommentRecord;
  isSubPost?: boolean;
  /**
   * Not called for a comment that is liked already.
   */
  onUpComment(): void;
  /** A promise that fails says that the text didn't get through. */
  replyComment(text: string): unknown;
};

export function CommentItemView({item, isSubPost = false, onUpComment, replyComment, ...look}: CommentItemProps) {
  const {user, text, postTime, preUserName, upSum = 0, isUp = false} = item;
  const {authorUserId, textInputModal = showReply(item.id), commentOnLongPress, avatarComponent, onUnlock} = look;
  // A ref, as nothing on the screen depends on it: it is read when the input is next opened.
  const unsent = useRef('');
  const locked = isLocked(item);

  // Resolves to true only once `replyComment` has succeeded. A blank text or a failure gives a
  // toast and false, so the input never has to catch an error from here.
  const send = async (written: string) => {
    // The kit's sheet sends no blanks, but a page's own input may.
    if (!written.trim()) {
      Toast.show('评论不可为空');
      return false;
    }
    // Stored before the request, so that a failed text is offered again by the next `openReply`,
    // and emptied only after success.
    unsent.current = written;
    try {
      await replyComment(written);
      unsent.current = '';
      return true;
    } catch {
      Toast.show('回复没有发出');
      return false;
    }
  };
  const openReply = () => {
    const replyData = {placeHolder: `回复@${user.name}`, defaultValue: unsent.current};
    textInputModal({onSubmit: send, replyData});
  };
  // `liked` adds one each time it is called, so a second press must not reach `onUpComment`.
  const like = () => (isUp ? Log.warn('您已经点过赞了') : onUpComment());
  const liked = {color: isUp ? colours.accentStrong : colours.faint};

  // The same content goes into a plain view or a pressable row below. A price of 25 is offered as
  // 2.5 coins, and each `<br /> ` in the text, with its space, becomes a line break.
  const content = (
    <>
      {avatarComponent?.(user.headPhotoSource) ?? (
        <Avatar source={{uri: user.headPhotoSource}} name={user.name} size={AVATAR} />
      )}
      <View style={styles.column}>
        <View style={styles.names}>
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {user.name}
          </AdaptorText>
          {user.id === authorUserId && (
            <AdaptorText style={[styles.badge, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
              作者
            </AdaptorText>
          )}
        </View>
        {locked ? (
          <View style={styles.box}>
            <Sign icon={LockOpen} size={24} color={colours.gold} />
            <Button small kind="soft" onPress={() => onUnlock?.(item)}>
              {`${coinText(item.price ?? 0)}解锁精品评论`}
            </Button>
          </View>
        ) : (
          <AdaptorText style={styles.text}>
            {!!preUserName && (
              <AdaptorText style={[styles.text, {color: colours.faint}]}>{`回复 ${preUserName}：`}</AdaptorText>
            )}
            {text.replaceAll('<br /> ', '\n')}
          </AdaptorText>
        )}
        <AdaptorText style={styles.date}>{timestampFormat(postTime)}</AdaptorText>
      </View>
    </>
  );
  // A locked row is no `Press`, since nobody should answer a text they can't read and the unlock
  // button needs its own presses. The like button stands beside the row, not in it, so that liking
  // doesn't open the reply input; the right margin of 40 in `column` keeps the text from running
  // under it.
  return (
    <View style={isSubPost && styles.reply}>
      {locked ? (
        <View style={styles.row}>{content}</View>
      ) : (
        <Press
          style={styles.row}
          onPress={openReply}
          // With a handler for it a long press is no press any more.
          onLongPress={commentOnLongPress && (() => commentOnLongPress(item, openReply))}
        >
          {content}
        </Press>
      )}
      <Press aria-label={isUp ? '已赞' : '赞'} aria-pressed={isUp} reach={7} style={styles.like} onPress={like}>
        <Sign icon={ThumbsUp} size={20} color={liked.color} />
        {upSum > 0 && <AdaptorText style={[styles.count, liked]}>{NumberUtil.formatNumber(upSum)}</AdaptorText>}
      </Press>
    </View>
  );
}

/**
 * The kit's own sheet for when a page brings no input. It ignores `defaultValue` and passes a
 * draft key with the comment's id instead, so two comments never share a key.
 */
const showReply =
  (id: number): NonNullable<CommentLook['textInputModal']> =>
  ({onSubmit, replyData: {placeHolder}}) =>
    void WritingSheet.show({
      draft: ['comment', id],
      placeholder: placeHolder,
      maxLength: 300,
      action: '发布',
      onSend: onSubmit,
    });

/**
 * With the gap of 8 in `row` this makes 36, the indent that `ItemView` and the separator in
 * `CommentList` have as a plain number. Change them together.
 */
const AVATAR = 28;

const styles = StyleSheet.create({
  reply: {marginTop: 14},
  row: {flexDirection: 'row', justifyContent: 'flex-start', alignItems: 'flex-start', gap: 8},
  column: {flex: 1, marginRight: 40, gap: 6},
  names: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: AVATAR},
  name: {flexShrink: 1, fontSize: type.side, color: colours.soft},
  badge: {fontSize: type.caption, lineHeight: 16, borderRadius: 4, paddingHorizontal: 5},
  text: {fontSize: type.text, lineHeight: 23, color: colours.ink},
  date: {fontSize: type.caption, color: colours.faint},
  box: {alignItems: 'center', gap: 10, paddingVertical: 20, borderRadius: 10, backgroundColor: colours.goldSoft},
  like: {
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 30,
    minHeight: 30,
    alignItems: 'flex-end',
    justifyContent: 'flex-start',
  },
  count: {fontSize: type.caption},
});
