import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LevelMark} from './LevelMark.tsx';
import {Mark} from './Mark.tsx';
import {PostContent} from './PostContent.tsx';
import {PostMenu} from './PostMenu.tsx';
import type {Post} from './records.ts';
import type {TopicStore} from './TopicStore.ts';

type Props = {
  post: Post;
  place: number;
  store: TopicStore;
  /** Shows at once what is said below it. */
  isOpened?: boolean;
  /** Answers the floor, or a word within it. */
  onReply(floor: Post, to?: Post): void;
};

const toPerson = ({id}: Post['user']) => (id ? () => void gotoNamed('UserDataPage', {userId: id}) : undefined);

/** A reply to the topic, with what is said below it. */
export const Floor = observer(function Floor({post, place, store, isOpened = false, onReply}: Props) {
  const [isOpenedHere, open] = useState(isOpened && post.subPostsSum > 0);
  const [known] = useState(post.subPostsSum);
  // Who has just said something below it wants to see it there.
  const isOpen = isOpenedHere || post.subPostsSum > known;
  const {user, isAuthor, postTime, isUp, upSum, subPostsSum, isBuy} = post;
  const like = () => store.like(post).catch(() => {});
  return (
    <View style={styles.floor}>
      <Avatar source={{uri: user.headPhotoSource}} name={user.name} size={36} onPress={toPerson(user)} />
      <View style={styles.body}>
        <View style={styles.head}>
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {user.name}
          </AdaptorText>
          {isAuthor && <Mark kind="accent">楼主</Mark>}
          <LevelMark user={user} />
          <AdaptorText style={[styles.note, styles.end]}>{place} 楼</AdaptorText>
          <View style={styles.menu}>
            <PostMenu post={post} />
          </View>
        </View>
        <PostContent post={post} onBuy={again => store.buy(post, again).catch(() => {})} />
        <View style={styles.foot}>
          <AdaptorText style={[styles.note, styles.time]}>{timestampFormatForSystem(postTime)}</AdaptorText>
          {isBuy && (
            <Press reach={10} onPress={() => onReply(post)}>
              <AdaptorText style={styles.act}>回复</AdaptorText>
            </Press>
          )}
          <Press reach={10} aria-label={isUp ? `已赞，${upSum}` : `赞，${upSum}`} style={styles.like} onPress={like}>
            <Sign icon={ThumbsUp} size={16} color={isUp ? colours.accentStrong : colours.soft} />
            <AdaptorText style={[styles.act, isUp && {color: colours.accentStrong}]}>{upSum || '赞'}</AdaptorText>
          </Press>
        </View>
        {isBuy && subPostsSum > 0 && !isOpen && (
          <Press style={styles.more} onPress={() => open(true)}>
            <AdaptorText style={{fontSize: type.side, color: colours.accentStrong}}>
              查看 {subPostsSum} 条回复
            </AdaptorText>
          </Press>
        )}
        {isOpen && (
          <View style={styles.below}>
            <Loaded
              key={subPostsSum}
              load={async () => (await ask('easyPostAction', 'getSubPosts', {postId: post.id})).subPosts}
            >
              {subPosts =>
                subPosts.map(each => (
                  <Word key={each.id} post={each} store={store} onPress={() => onReply(post, each)} />
                ))
              }
            </Loaded>
          </View>
        )}
      </View>
    </View>
  );
});

/** Something that was said within a floor. A press answers it. */
const Word = ({post, store, onPress}: {post: Post; store: TopicStore; onPress(): void}) => (
  <Press style={styles.word} onPress={onPress}>
    <View style={styles.speaker}>
      <AdaptorText asWritten numberOfLines={1} style={styles.name}>
        {post.user.name}
      </AdaptorText>
      {post.isAuthor && <Mark kind="accent">楼主</Mark>}
      {post.toUser && (
        <AdaptorText asWritten numberOfLines={1} style={[styles.note, styles.shrinks]}>
          回复 {post.toUser.name}
        </AdaptorText>
      )}
      <AdaptorText style={[styles.note, styles.end]}>{timestampFormatForSystem(post.postTime)}</AdaptorText>
    </View>
    <PostContent post={post} textStyle={styles.wordText} onBuy={again => store.buy(post, again).catch(() => {})} />
  </Press>
);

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
  head: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 24},
  name: {flexShrink: 1, fontSize: type.side, fontWeight: '600', color: colours.soft},
  end: {marginLeft: 'auto'},
  // As large as a finger, in a line that is not.
  menu: {marginVertical: -10, marginRight: -10},
  note: {fontSize: type.side, color: colours.faint},
  foot: {flexDirection: 'row', alignItems: 'center', gap: 18, marginTop: 8},
  time: {flexGrow: 1},
  act: {fontSize: type.side, color: colours.soft},
  like: {flexDirection: 'row', alignItems: 'center', gap: 4},
  more: {alignSelf: 'flex-start'},
  below: {marginTop: 10, borderRadius: 8, backgroundColor: colours.ground},
  word: {alignItems: 'stretch', gap: 2, paddingHorizontal: 12, paddingVertical: 8},
  wordText: {fontSize: type.text, lineHeight: 22},
  speaker: {flexDirection: 'row', alignItems: 'center', gap: 6},
  shrinks: {flexShrink: 1},
});
