/*
 * Draws a topic as a card that opens it when pressed: the writer's line with a menu in the corner,
 * the gist, pictures or a film, a chart, and a foot with marks and counts. `TopicCard` first
 * gathers the addresses of the pictures into one list. How long that list is, and whether its one
 * entry is a film, decides if they go to `TopicGist` or to `Picture`.
 */
import Eye from 'lucide-react-native/icons/eye';
import MessageSquare from 'lucide-react-native/icons/message-square';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {observer} from 'mobx-react-lite';
import {Image, StyleSheet, View, type ViewStyle} from 'react-native';
import {Hexagram} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Line, Spare} from '../../ground/kit/Line.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Drawn} from '../../ground/kit/press/drawn.ts';
import {VideoStill} from '../../ground/kit/pictures/ImageBrowse.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {isVideo} from '../../ground/shell/checks.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Count} from './Count.tsx';
import {fateKindOf} from './fateKinds.tsx';
import {LevelMark} from './LevelMark.tsx';
import {Mark} from './Mark.tsx';
import {hasActs, PostMenu} from './PostMenu.tsx';
import {latestOf} from './readTopics.ts';
import type {Topic} from './records.ts';
import {TopicGist} from './TopicGist.tsx';

/**
 * The most that the row of squares holds: of five pictures the first three are drawn.
 */
const PICTURES = 3;

/** A topic in a list: enough to know whether one wants to read it. */
export const TopicCard = observer(function TopicCard({topic}: {topic: Topic}) {
  const {topicId, firstPost, forumName, topicTime} = topic;
  // These four come from `latestOf` and not from the topic itself, so the counts and the price
  // mark below go by what it answers.
  const {totalViews, totalReplies, upSum, isBuy} = latestOf(topic);
  const {user, subject, summaryText, contentPaipan} = firstPost;
  // The two lists of attachments run parallel: the small picture at one place belongs to the real
  // address at the same place.
  const attached = firstPost.realAttachments.map((address, at) =>
    // A video has no smaller picture.
    isVideo(address) ? address : firstPost.thumbAttachments[at],
  );
  // An article has one that stands for all of them.
  const pictures = topic.coverImg ? [`${topic.coverImg}?size=350`] : [...firstPost.contentRealImgs, ...attached];
  // One film is drawn wide below the gist, one picture small beside its text, and two or more as a
  // row of squares, where a film shows as a still. The length is checked first, because without
  // pictures there is no first address to test.
  const isFilm = pictures.length === 1 && isVideo(pictures[0]);
  // The event is logged before the way is taken, so it counts each press, whatever `gotoCheck`
  // then does.
  const open = () => {
    logEvent('zyCircleTopic', '易圈帖子点击');
    void gotoCheck('topicPage', undefined, {topicId});
  };
  // Entries that do not apply are filtered out, and the texts left serve as React keys in the
  // foot. A topic with a price shows it until it is bought: with price 30 and `isBuy` false the
  // mark is `coinText(30)`, and once it is bought there is none.
  const marks = [
    topic.isToping ? '置顶' : undefined,
    topic.isDigesting ? '精华' : undefined,
    topic.price > 0 && !isBuy ? coinText(topic.price) : undefined,
  ].filter(mark => mark !== undefined);
  // `hasActs` decides here only whether the head leaves room on its right; the menu is handed to
  // the corner in either case.
  return (
    <Card
      onPress={open}
      corner={
        <View style={styles.menu}>
          <PostMenu small post={firstPost} />
        </View>
      }
    >
      <Line named style={[styles.head, hasActs(firstPost) && styles.besideMenu]}>
        <Avatar source={{uri: user.headPhotoSource}} name={user.name} emblem={user.emblem} size={24} />
        <AdaptorText asWritten numberOfLines={1} style={styles.name}>
          {user.name}
        </AdaptorText>
        <Spare>
          <Drawn value>
            <LevelMark user={user} />
          </Drawn>
        </Spare>
        <AdaptorText style={[styles.note, styles.time]}>{timestampFormat(topicTime.time)}</AdaptorText>
      </Line>
      {topic.fateMatch.length > 0 && (
        <AdaptorText style={[styles.note, styles.match]}>{topic.fateMatch.join(' · ')}</AdaptorText>
      )}
      <TopicGist
        subject={subject}
        summaryText={summaryText}
        picture={pictures.length === 1 && !isFilm ? DomainUtil.getImgUrl(pictures[0]) : undefined}
      />
      {isFilm && <Picture address={pictures[0]} style={styles.film} />}
      {pictures.length > 1 && (
        <View style={styles.pictures}>
          {pictures.slice(0, PICTURES).map(address => (
            <Picture key={address} address={address} style={styles.several} />
          ))}
        </View>
      )}
      {contentPaipan.length > 0 && <Chart chart={contentPaipan[0]} more={contentPaipan.length - 1} />}
      <Line style={styles.foot}>
        <AdaptorText style={styles.note}>{forumName}</AdaptorText>
        {[fateKindOf(topic.topicType)?.mark, topic.tags[0]].filter(Boolean).map(mark => (
          <Mark key={mark}>{mark!}</Mark>
        ))}
        {marks.map(mark => (
          <Mark key={mark} kind="gold">
            {mark}
          </Mark>
        ))}
        <View style={styles.counts}>
          <Count icon={Eye} count={totalViews} unit="次浏览" />
          <Count icon={MessageSquare} count={totalReplies} unit="条回复" />
          <Count icon={ThumbsUp} count={upSum} unit="人赞过" />
        </View>
      </Line>
    </Card>
  );
});

/**
 * Serves both the wide film and the squares: the shared style rounds and clips, and the caller's
 * comes last and gives the size. Screen readers pass over it.
 */
const Picture = ({address, style}: {address: string; style: ViewStyle}) => (
  <View aria-hidden style={[styles.picture, style]}>
    {isVideo(address) ? (
      <VideoStill address={address} />
    ) : (
      <Image source={{uri: DomainUtil.getImgUrl(address)}} style={styles.whole} />
    )}
  </View>
);

/**
 * Taken from the topic's record, so the type checker notices here when a chart's fields change
 * there.
 */
type Attached = Topic['firstPost']['contentPaipan'][number];

/**
 * The left text is the first of description, figure's name and pillars that is not empty. The
 * right one counts the charts if there are several: three charts arrive as `more` 2 and show “等 3
 * 个盘”. For a single chart without a figure it gives the pillars only if a description stands on
 * the left; otherwise they are there already and would appear twice.
 */
const Chart = ({chart: {desc, figure, pillars}, more}: {chart: Attached; more: number}) => (
  <View style={styles.chart}>
    {figure && <Hexagram lines={figure.lines} />}
    <AdaptorText numberOfLines={1} style={styles.question}>
      {desc || figure?.name || pillars || '排盘'}
    </AdaptorText>
    <AdaptorText style={styles.note}>
      {more > 0 ? `等 ${more + 1} 个盘` : (figure?.name ?? (desc ? pillars : ''))}
    </AdaptorText>
  </View>
);

/**
 * Some numbers hang together. The menu is as high as the avatar and the head's least height, 24.
 * `match` begins at 32, which is the avatar's 24 and the gap of 8. The automatic margin of
 * `counts` pushes them to the right edge.
 */
const styles = StyleSheet.create({
  head: {columnGap: 8, minHeight: 24},
  besideMenu: {paddingRight: 26},
  menu: {height: 24, justifyContent: 'center'},
  name: {flexShrink: 1, fontSize: type.side, color: colours.soft},
  time: {flexShrink: 0},
  note: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
  // Below the writer's name.
  match: {marginLeft: 32},
  film: {aspectRatio: 16 / 9, marginTop: 10},
  several: {flex: 1, maxWidth: '33%', aspectRatio: 1},
  chart: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  question: {flex: 1, fontSize: type.text, color: colours.ink},
  pictures: {flexDirection: 'row', gap: 6, marginTop: 10},
  picture: {
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colours.ground,
  },
  whole: {width: '100%', height: '100%'},
  foot: {columnGap: 6, marginTop: 10},
  counts: {flexDirection: 'row', gap: 14, marginLeft: 'auto'},
});
