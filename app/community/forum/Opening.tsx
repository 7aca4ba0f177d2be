/*
 * Draws the top of a topic page: the opening post with its writer, charts, tags, thanks and
 * voters, then the way to the next topic and, while replies are held back, the way to see them
 * now. Everything is read from the TopicStore, and as an observer the component is redrawn when
 * the observed data it read changes. Buying, liking and unlocking go back through the store's
 * methods; a reward goes through another module and ends with a reload of the store.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {invitesToAsk} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {lazyPage} from '../../ground/shell/pages.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {reward} from '../../money/rewards/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import {AttachedChart} from './AttachedChart.tsx';
import {PostContent} from './PostContent.tsx';
import type {TopicStore} from './TopicStore.ts';
import {Voters} from './Voters.tsx';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

/** The writer's row, with the space above the title. */
const PERSON = 64 + space.padding;

/** Most topics have none yet. */
const Thanks = lazyPage(() => import('./Thanks.tsx'), 'Thanks');

/**
 * `onName` is called when the title is laid out, and again if its height changes. It gets that
 * height plus PERSON, so a title 54 high reports 54 + 64 + space.padding.
 */
type Props = {
  store: TopicStore;
  /** Hears how far down the writer's name stands. */
  onName(end: number): void;
};

/** The opening post with all that belongs to the topic, above its floors. */
export const Opening = observer(function Opening({store, onName}: Props) {
  // The topic has to be loaded before this is drawn. The assertion only satisfies the type
  // checker; without a topic the next line would throw.
  const topic = store.topic!;
  // `upSum` chooses the end of the post: above 0 the voters are shown, at 0 other readers are
  // invited to be the first, and the writer sees neither.
  const {firstPost: post, tags, totalViews, upSum} = topic;
  // With a user.id of 0 the writer's row has no follow button and leads nowhere, and no reward is
  // offered.
  const {user, subject, contentPaipan, postTime, rewards, isOwn} = post;
  // The tap is logged first, whether or not a reward follows. Toast and reload wait in the
  // callback; the reload is there because the count on the button and the list of thanks are both
  // drawn from `rewards`.
  const thank = () => {
    logEvent('zyCircleReward', '易圈打赏点击');
    // The opening post goes by the id of its topic, so both fields carry the same number.
    const rewarded = {rewardType: 10, rewardReplyId: topic.topicId, paiPanId: topic.topicId};
    void reward(rewarded, {id: user.id, nickName: user.name}, () => {
      Toast.show('谢谢您的心意');
      void store.load();
    });
  };
  // `onBuy` is left out while the store says that buying is needed, and the wall in PostContent
  // then has no button. Rejections of buy and like are caught here, or they would go unhandled,
  // since nothing awaits them.
  return (
    <>
      <View style={styles.opening}>
        <View onLayout={({nativeEvent}) => onName(nativeEvent.layout.height + PERSON)}>
          <AdaptorText byPeople role="heading" selectable style={styles.subject}>
            {subject}
          </AdaptorText>
        </View>
        <View style={styles.person}>
          <PersonRow
            name={user.name}
            picture={user.headPhotoSource}
            emblem={user.emblem}
            mark={user.userLevel?.levelName}
            note={`${timestampFormatForSystem(postTime)} · ${totalViews} 次浏览`}
            right={user.id ? <AttentionButton userId={user.id} /> : undefined}
            onPress={user.id ? () => void gotoNamed('UserDataPage', {userId: user.id}) : undefined}
          />
        </View>
        <PostContent
          post={post}
          taste={post.summaryText}
          onBuy={store.isNeedBuy ? undefined : again => store.buy(post, again).catch(() => {})}
        />
        {contentPaipan.map((chart, index) => (
          <AttachedChart key={chart.id} chart={chart} isFirst={index === 0} />
        ))}
        {tags.length > 0 && <AdaptorText style={styles.tags}>{tags.map(tag => `#${tag}`).join(' ')}</AdaptorText>}
        {!isOwn && (
          <View style={styles.acts}>
            {user.id > 0 && post.isBuy && (
              <Button small kind="soft" onPress={thank}>
                {rewards.length ? `赞赏作者（${rewards.length}）` : '赞赏作者'}
              </Button>
            )}
            {invitesToAsk() && !userZyDataStore.isPassExam() && (
              <Button small kind="plain" onPress={() => gotoNamed('guideMeasurePage', {type1: -1})}>
                我也要问
              </Button>
            )}
          </View>
        )}
        {rewards.length > 0 && (
          <Meanwhile>
            <Thanks rewards={rewards} />
          </Meanwhile>
        )}
        {upSum > 0 && <Voters id={topic.topicId} latest={store.voters} sum={upSum} />}
        {!upSum && !isOwn && (
          <Press style={styles.first} onPress={() => void store.like(post).catch(() => {})}>
            <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>还没有人赞，来当第一个</AdaptorText>
          </Press>
        )}
      </View>
      {store.next && (
        <Press style={styles.next} onPress={() => router.push('topicPage', {topicId: store.next!.topicId})}>
          <AdaptorText style={styles.note}>下一篇</AdaptorText>
          <AdaptorText numberOfLines={1} style={styles.nextText}>
            {store.next.firstPost.subject}
          </AdaptorText>
          <Sign icon={ChevronRight} size={18} color={colours.outline} />
        </Press>
      )}
      {store.isNeedUnlock && (
        <View style={styles.closed}>
          <TimeLeft until={topic.writeReadEndTime} style={styles.note}>
            {left => `${left}后公开所有人的回复`}
          </TimeLeft>
          <Button small kind="soft" onPress={() => unlock(store)}>
            现在查看
          </Button>
        </View>
      )}
    </>
  );
});

/**
 * Asks first, because seeing the replies early costs the reader the chance to post a judgement
 * until they are public. Without consent nothing changes. A failed unlock is caught, and the strip
 * with its button stays as long as store.isNeedUnlock holds, so it can be tried again.
 */
async function unlock(store: TopicStore) {
  const question = {title: '现在查看全部回复？', content: '查看后，在公开之前不能再发表自己的判断', action: '查看'};
  if (await confirm(question)) await store.unlock().catch(() => {});
}

/**
 * The strips for the next topic and for held-back replies bring their own ground and a gap of 8,
 * because they are siblings of the opening card and not parts of it.
 */
const styles = StyleSheet.create({
  first: {alignSelf: 'center', marginTop: 12},
  opening: {padding: space.padding, backgroundColor: colours.card},
  subject: {fontSize: type.title, lineHeight: 27, fontWeight: '600', color: colours.ink},
  // The row brings the card's own padding.
  person: {marginBottom: 4, marginHorizontal: -space.padding},
  tags: {marginTop: 12, fontSize: type.side, color: colours.soft},
  acts: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 20},
  next: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 10,
    minHeight: space.row,
    marginTop: 8,
    paddingHorizontal: space.padding,
    backgroundColor: colours.card,
  },
  nextText: {flex: 1, fontSize: type.text, color: colours.ink},
  note: {fontSize: type.side, color: colours.soft},
  closed: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 8,
    padding: space.padding,
    backgroundColor: colours.card,
  },
});
