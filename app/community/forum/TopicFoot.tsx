/*
 * Gives a topic its bar of actions and the end of its list of floors. Both components observe a
 * `TopicStore`: the bar reads the topic from it and calls it to like, to keep and to tell of
 * sharing, and the labels follow when the store changes. Writing and jumping are left to the
 * parent through `onWrite` and `onJump`.
 */
import FileText from 'lucide-react-native/icons/file-text';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Share2 from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {linkTo} from '../../entrance/links/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {ListFoot} from '../../ground/kit/lists/ListFoot.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {countText} from './records.ts';
import {TopicCard} from './TopicCard.tsx';
import {TopicStore} from './TopicStore.ts';

type Props = {
  store: TopicStore;
  /** True once the reader has scrolled past the topic's text to the replies. */
  isAtReplies: boolean;
  /**
   * Called by the field, and also by the reply tile while there are no replies to jump to.
   */
  onWrite(): void;
  /** Leads to the replies, and back to the text from there. */
  onJump(): void;
};

/** What can be done with a topic. */
export const TopicFoot = observer(function TopicFoot({store, isAtReplies, onWrite, onJump}: Props) {
  // The topic must be there before the bar is drawn: the assertion only quiets the type checker,
  // and a missing topic would throw here.
  const {topicId, firstPost, upSum, totalReplies, price} = store.topic!;
  // The toast goes by the state that the promise answers, not by the one before the press. After a
  // failure no toast is shown here, and the empty handler keeps it from becoming an unhandled
  // rejection.
  const favour = () =>
    void store.toggleFavourite().then(
      isKept => Toast.show(isKept ? '已收藏，可在“我的收藏”里找到' : '已取消收藏'),
      () => {},
    );
  const share = () => {
    logEvent('topicPageShare', '易圈帖子详情页_分享');
    shareManger.showShareModal(
      {
        title: firstPost.subject,
        // Buyers may share the way to it, not its words.
        desc: price ? '付费主题' : firstPost.summaryText,
        webpageUrl: DomainUtil.getUrl(`/?${linkTo('topicPage', {topicId})}`),
        // This and the callback after the options both end in `tellSharing`, so the store hears of
        // either way.
        onCopied: () => store.tellSharing(),
      },
      () => store.tellSharing(),
    );
  };
  // The second tile depends on where the reader is. At the replies it leads back to the text;
  // above them it shows their number and jumps there, or offers to write if there are none. With
  // five likes the thumb reads “已赞 5” for a reader who gave one and “5” for another; with none it
  // bears the bare word.
  return (
    <View style={styles.foot}>
      <Press style={styles.field} onPress={onWrite}>
        <AdaptorText numberOfLines={1} style={styles.placeholder}>
          写回复
        </AdaptorText>
      </Press>
      {isAtReplies ? (
        <Tile icon={FileText} label="正文" onPress={onJump} />
      ) : (
        <Tile
          icon={MessageSquare}
          label={totalReplies ? countText(totalReplies) : '回复'}
          aria-label={totalReplies ? `全部回复，${totalReplies}` : undefined}
          onPress={totalReplies ? onJump : onWrite}
        />
      )}
      <Tile
        icon={ThumbsUp}
        on={firstPost.isUp}
        label={firstPost.isUp ? `已赞 ${upSum}` : upSum ? String(upSum) : '赞'}
        aria-label={firstPost.isUp ? `已赞，${upSum}` : `赞，${upSum}`}
        onPress={() => void store.like(firstPost).catch(() => {})}
      />
      <Tile icon={Star} on={store.isFavourite} label={store.isFavourite ? '已收藏' : '收藏'} onPress={favour} />
      <Tile icon={Share2} label="分享" onPress={share} />
    </View>
  );
});

/** Below the last floor: what else is worth reading. */
export const Hot = observer(function Hot({store: {floors, hot}}: {store: TopicStore}) {
  // The suggestions wait for the state `end`, so they do not stand below floors that are still
  // being loaded.
  return (
    <>
      <ListFoot list={floors} />
      {floors.state === 'end' && hot.length > 0 && (
        <>
          <View style={styles.hot}>
            <SectionHead title="大家在看" />
          </View>
          {hot.map(topic => (
            <TopicCard key={topic.topicId} topic={topic} />
          ))}
        </>
      )}
    </>
  );
});

/**
 * The field takes the width that the tiles leave. Its radius of 22 is half its least height of 44,
 * which makes the ends round.
 */
const styles = StyleSheet.create({
  hot: {marginTop: 8, marginHorizontal: space.padding},
  foot: {flexDirection: 'row', alignItems: 'center', gap: 4},
  field: {
    flex: 1,
    alignItems: 'flex-start',
    minHeight: 44,
    borderRadius: 22,
    // With more padding the words would have no room beside the four signs on the narrowest phone.
    paddingHorizontal: 10,
    backgroundColor: colours.ground,
  },
  placeholder: {fontSize: type.text, color: colours.faint},
});
