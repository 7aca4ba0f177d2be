/*
 * Draws one reply to a topic with its writer, content, price and votes, and below it either a
 * short extract of the talk or the whole of it. Buying and liking go through the topic's store,
 * while answers go up through onReply. Whether the talk is open follows from the reader's press,
 * from isOpened at the start, and from a growing number of words below the floor.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LevelMark} from './LevelMark.tsx';
import {Like} from './Like.tsx';
import {Mark} from './Mark.tsx';
import {PostContent} from './PostContent.tsx';
import {PostMenu} from './PostMenu.tsx';
import type {Post} from './records.ts';
import type {TopicStore} from './TopicStore.ts';
import {Words} from './Words.tsx';

type Props = {
  post: Post;
  store: TopicStore;
  /** Shows at once what is said below it. */
  isOpened?: boolean;
  /** Answers the floor, or a word within it. */
  onReply(floor: Post, to?: Post): void;
};

/**
 * Without an id there is no handler, so the picture of such a writer leads nowhere.
 */
const toPerson = ({id}: Post['user']) => (id ? () => void gotoNamed('UserDataPage', {userId: id}) : undefined);

/** A reply to the topic, with what is said below it. */
export const Floor = observer(function Floor({post, store, isOpened = false, onReply}: Props) {
  // isOpened counts only at the first render, and only if something has been said below. Later
  // just a press on Talk sets this.
  const [isOpenedHere, open] = useState(isOpened && post.subPostsSum > 0);
  // Keeps the number from the first render as a mark to compare with. If it was 3 and the user's
  // answer makes it 4, hasSpoken turns true and the talk opens without a press.
  const [known] = useState(post.subPostsSum);
  // A user who has just said something below it wants to see it there.
  const hasSpoken = post.subPostsSum > known;
  const isOpen = isOpenedHere || hasSpoken;
  // These are read while rendering inside an observer, so a change that the store makes to the
  // post, such as a new vote, draws the floor again.
  const {place, user, isAuthor, postTime, isUp, upSum, subPosts, isBuy, isOwn, price} = post;
  // The answer button depends on isBuy, so a post without it can't be answered from here. Failures
  // of buying and liking end in empty catches. A block made in the menu refreshes all floors of
  // the store. Words starts from store.soughtWord only in the floor that was opened on purpose;
  // elsewhere it gets 0, since the sought word doesn't belong there.
  return (
    <View style={styles.floor}>
      <Avatar
        source={{uri: user.headPhotoSource}}
        name={user.name}
        emblem={user.emblem}
        size={36}
        onPress={toPerson(user)}
      />
      <View style={styles.body}>
        <View style={styles.head}>
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {user.name}
          </AdaptorText>
          {isAuthor && <Mark kind="accent">楼主</Mark>}
          {isOwn && <Mark>我</Mark>}
          <LevelMark user={user} />
          <AdaptorText style={[styles.note, styles.end]}>{place} 楼</AdaptorText>
          <PostMenu small post={post} onBlocked={() => void store.floors.refresh()} />
        </View>
        <PostContent post={post} onBuy={again => store.buy(post, again).catch(() => {})} />
        <View style={styles.foot}>
          <AdaptorText style={[styles.note, styles.time]}>{timestampFormatForSystem(postTime)}</AdaptorText>
          {isOwn && price > 0 && <Mark kind="gold">{coinText(price)}</Mark>}
          {isBuy && (
            <Press reach={10} onPress={() => onReply(post)}>
              <AdaptorText style={styles.act}>回复</AdaptorText>
            </Press>
          )}
          <Like isUp={isUp} upSum={upSum} onPress={() => store.like(post).catch(() => {})} />
        </View>
        {subPosts.length > 0 && !isOpen && <Talk {...post} onPress={() => open(true)} />}
        {isOpen && (
          <Words
            floor={post}
            store={store}
            isWhole={isOpened || hasSpoken}
            from={isOpened ? store.soughtWord : 0}
            onReply={onReply}
          />
        )}
      </View>
    </View>
  );
});

/**
 * subPosts holds just the words that came with the floor, and subPostsSum counts all of them. With
 * 2 of 7 the line "查看 7 条回复" appears below; with 2 of 2 it is left out. A press anywhere on the
 * extract opens the talk.
 */
type TalkProps = Pick<Post, 'subPosts' | 'subPostsSum'> & {onPress(): void};

/** The beginning of what is said below a floor. */
const Talk = ({subPosts, subPostsSum, onPress}: TalkProps) => (
  <Press style={styles.talk} onPress={onPress}>
    {subPosts.map(({id, name, isAuthor, text}) => (
      <View key={id} style={styles.word}>
        <AdaptorText asWritten numberOfLines={1} style={styles.speaker}>
          {name}
        </AdaptorText>
        {isAuthor && <Mark kind="accent">楼主</Mark>}
        <AdaptorText byPeople numberOfLines={1} style={styles.said}>
          {text}
        </AdaptorText>
      </View>
    ))}
    {subPostsSum > subPosts.length && (
      <AdaptorText style={{fontSize: type.side, color: colours.accentStrong}}>查看 {subPostsSum} 条回复</AdaptorText>
    )}
  </Press>
);

/**
 * The speaker gets at most half the width, so that a long name leaves room for what was said.
 */
const styles = StyleSheet.create({
  floor: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    padding: space.padding,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  body: {flex: 1},
  head: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 24},
  name: {flexShrink: 1, fontSize: type.side, fontWeight: '600', color: colours.soft},
  end: {marginLeft: 'auto'},
  note: {fontSize: type.side, color: colours.faint},
  foot: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 18, marginTop: 8},
  time: {flexGrow: 1},
  act: {fontSize: type.side, color: colours.soft},
  talk: {alignItems: 'stretch', gap: 6, marginTop: 10, padding: 12, borderRadius: 8, backgroundColor: colours.ground},
  word: {flexDirection: 'row', alignItems: 'center', gap: 6},
  speaker: {maxWidth: '50%', fontSize: type.side, color: colours.soft},
  said: {flex: 1, fontSize: type.text, lineHeight: 22, color: colours.ink},
});
