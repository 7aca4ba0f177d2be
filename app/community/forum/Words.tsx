/*
 * Shows the talk within one floor, folded when it is long. Words loads it, and List keeps it from
 * then on, deciding which part is visible and loading it again when the floor counts more words
 * than it holds or when somebody is blocked. Each Word passes votes and purchases to the
 * TopicStore and replies to the caller. The store keeps floors but not the words inside them, so
 * lists and votes are held here.
 */
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {PressArea} from '../../ground/kit/PressArea.tsx';
import {ask} from '../../ground/network/ask.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Like} from './Like.tsx';
import {Mark} from './Mark.tsx';
import {PostContent} from './PostContent.tsx';
import {PostMenu} from './PostMenu.tsx';
import type {Post} from './records.ts';
import type {TopicStore} from './TopicStore.ts';

type Props = {
  floor: Post;
  store: TopicStore;
  /** Shows all words at once: a message leads to one of them, or the reader has just written the last. */
  isWhole: boolean;
  /** The one that somebody comes for; 0 for none. */
  from: number;
  /**
   * `floor` is the one the talk belongs to, `to` the word within it that is answered.
   */
  onReply(floor: Post, to: Post): void;
};

const load = async ({id: postId}: Post) => (await ask('easyPostAction', 'getSubPosts', {postId})).subPosts;

/** A long talk within one floor would push the others far away. */
const AT_FIRST = 10;

/** Words that are shown before the one that a message leads to, since it may answer them. */
const BEFORE = 1;

/** What is said within a floor. */
export const Words = (props: Props) => (
  <View style={styles.words}>
    <Loaded load={() => load(props.floor)}>{first => <List {...props} first={first} />}</Loaded>
  </View>
);

function List({floor, store, isWhole, from, onReply, first}: Props & {first: readonly Post[]}) {
  // `first` counts for the first render alone; after that `refresh` replaces the words.
  const [words, show] = useState(first);
  const [isUnfolded, unfold] = useState(false);
  const [areEarlierShown, showEarlier] = useState(false);
  // With the sought word at index 5 this gives 4: four are folded away and the one before it
  // stays. A word at index 0, or one that isn't found (-1), gives 0 and hides nothing.
  const earlier = areEarlierShown ? 0 : Math.max(0, words.findIndex(({id}) => id === from) - BEFORE);
  // An end counted from the first word, not from `earlier`, so a word sought beyond the tenth
  // needs `isWhole` to be seen. Of 14 words a folded talk shows 10 and offers the other 4.
  const most = isWhole || isUnfolded ? words.length : AT_FIRST;
  // The words stay until the new ones have come.
  const refresh = () => void load(floor).then(show, () => {});
  // An effect event, so it sees the current words without the effect having to run whenever they
  // change. With 3 words here and a sum of 4 it loads again; with an equal or smaller sum it does
  // nothing.
  const follow = useEffectEvent((sum: number) => {
    if (sum > words.length) refresh();
  });
  // A reply written through the store raises `subPostsSum`, and that is how it gets into this
  // list.
  useEffect(() => follow(floor.subPostsSum), [floor.subPostsSum]);
  return (
    <>
      {earlier > 0 && (
        <Press style={styles.more} onPress={() => showEarlier(true)}>
          <AdaptorText style={{fontSize: type.side, color: colours.accentStrong}}>
            展开前面 {earlier} 条回复
          </AdaptorText>
        </Press>
      )}
      {words.slice(earlier, most).map(word => (
        <Word
          key={word.id}
          post={word}
          isSought={word.id === from}
          store={store}
          onReply={() => onReply(floor, word)}
          onBlocked={refresh}
        />
      ))}
      {words.length > most && (
        <Press style={styles.more} onPress={() => unfold(true)}>
          <AdaptorText style={{fontSize: type.side, color: colours.accentStrong}}>
            展开 {words.length - most} 条回复
          </AdaptorText>
        </Press>
      )}
    </>
  );
}

type WordProps = {post: Post; isSought: boolean; store: TopicStore; onReply(): void; onBlocked(): void};

/** A press answers it. */
function Word({post, isSought, store, onReply, onBlocked}: WordProps) {
  const {user, toUser, preText, isAuthor, isFloorUser, postTime, isOwn} = post;
  // `store.like` marks only floors that the store holds, so a vote for a word has to be remembered
  // here.
  const [hasVoted, vote] = useState(false);
  const isUp = post.isUp || hasVoted;
  // Passes on the vote given here, so a second press gets the store's message and sends no
  // request. After a failure the word stays without a vote.
  const like = () =>
    store.like({...post, isUp}).then(
      () => vote(true),
      () => {},
    );
  // A writer of both topic and floor gets the topic's mark alone. The sum adds a vote that the
  // loaded post doesn't contain yet: 4 is shown as 5, and once a new load brings `isUp` with 5,
  // nothing more is added.
  return (
    <PressArea style={styles.word} onPress={onReply}>
      <View style={styles.speaker}>
        <AdaptorText asWritten numberOfLines={1} style={styles.name}>
          {user.name}
        </AdaptorText>
        {isAuthor ? <Mark kind="accent">楼主</Mark> : isFloorUser && <Mark kind="accent">层主</Mark>}
        {isOwn && <Mark>我</Mark>}
        {isSought && <Mark kind="accent">新</Mark>}
        <View style={styles.menu}>
          <PostMenu small post={post} onBlocked={onBlocked} />
        </View>
      </View>
      {toUser && (
        <AdaptorText byPeople numberOfLines={1} style={styles.quote}>
          <AdaptorText asWritten>{toUser.name}</AdaptorText>：{preText}
        </AdaptorText>
      )}
      <PostContent post={post} textStyle={styles.text} onBuy={again => store.buy(post, again).catch(() => {})} />
      <View style={styles.foot}>
        <AdaptorText style={styles.time}>{timestampFormatForSystem(postTime)}</AdaptorText>
        <Press reach={10} onPress={onReply}>
          <AdaptorText style={styles.act}>回复</AdaptorText>
        </Press>
        <Like isUp={isUp} upSum={post.upSum + Number(isUp && !post.isUp)} onPress={like} />
      </View>
    </PressArea>
  );
}

/**
 * The time takes the free width of its row, which moves the reply and the like to the right end.
 */
const styles = StyleSheet.create({
  words: {marginTop: 10, borderRadius: 8, backgroundColor: colours.ground},
  word: {alignItems: 'stretch', gap: 4, paddingHorizontal: 12, paddingVertical: 10},
  more: {alignItems: 'flex-start', paddingHorizontal: 12},
  speaker: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 6},
  name: {flexShrink: 1, fontSize: type.side, fontWeight: '600', color: colours.soft},
  menu: {marginLeft: 'auto'},
  quote: {
    paddingLeft: 8,
    borderLeftWidth: 2,
    borderColor: colours.outline,
    fontSize: type.side,
    lineHeight: 18,
    color: colours.soft,
  },
  text: {fontSize: type.text, lineHeight: 22},
  foot: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 20},
  time: {flex: 1, fontSize: type.side, color: colours.faint},
  act: {fontSize: type.side, color: colours.soft},
});
