/*
 * Shows one course: its film on top, then what it is, its lessons, its courseware and others like
 * it. A CourseStore made once for the page loads the course and its video, and the parts below
 * observe it, so a purchase or a like shows everywhere. The acts beside the film and in the foot
 * come from one function. Whether the whole course is open to the user decides between a preview
 * with a button to buy and the plain row of acts. Leaving the page aborts what hangs on the
 * store's signal.
 */
import Gift from 'lucide-react-native/icons/gift';
import Heart from 'lucide-react-native/icons/heart';
import Share2 from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Platform, ScrollView, StyleSheet, View} from 'react-native';
import {linkTo} from '../../entrance/links/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {reward} from '../../money/rewards/index.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import {
  CourseMaskCenter,
  FilmTile,
  MaskPreviewBottom,
  MaskPreviewEndCenter,
  Player,
  spanText,
  type VideoModal,
} from '../player/index.ts';
import {buyCourse} from './buyCourse.tsx';
import {CourseItem} from './CourseItem.tsx';
import {CourseStore} from './CourseStore.ts';
import {Courseware} from './Courseware.tsx';
import {Lessons} from './Lessons.tsx';
import {toDetails} from './records.ts';

/** The number by which courses are known among the things that people give thanks for. */
const COURSE = 12;
/** Seconds until the next lesson begins by itself. */
const WAIT = 5;
/** Phones with a store of their own let nobody be paid past it. */
const mayThank = Platform.OS !== 'ios';

export function CourseDetailsPage() {
  // Number 0 and no cover stand in for missing page data. The number may come as text, so it is
  // converted for the store.
  const {topicId = 0, cover = ''} = usePageData<'courseDetails'>();
  // The initialiser keeps one store through all renders; a new one would lose the loaded course
  // and its signal.
  const [store] = useState(() => new CourseStore(Number(topicId)));
  return (
    <LoadedPage load={() => store.load()} title="课程" failure="课程没有打开，请检查网络">
      {() => <Details store={store} cover={cover} />}
    </LoadedPage>
  );
}

const Details = observer(function Details({store, cover}: {store: CourseStore; cover: string}) {
  // Both are there because LoadedPage calls its child after the load. Rendered earlier, the lines
  // below would fail.
  const course = store.course!;
  const video = store.video!;
  const {hasWhole, recommended, about} = course;
  // Measures how long the page was open, pauses of the film included, and tells it in seconds:
  // 90,000 ms become 90. It must depend on nothing but the store, as another dependency would run
  // the cleanup early and abort a purchase in progress.
  useEffect(() => {
    const opened = Date.now();
    return () => {
      store.left.abort();
      store.tellWatching((Date.now() - opened) / 1000);
    };
  }, [store]);
  const buy = () => {
    // The sheet belongs to the page in its normal size, and the film shouldn't run on behind it.
    video.setFullScreen(false);
    video.pause();
    // If another phone of theirs has bought it, the whole course lies open behind the sheet.
    void store.load().catch(() => {});
    // The same signal that the cleanup aborts, so that payment learns when the page has been left.
    buyCourse(course, store.left.signal, () => {
      store.bought();
      Toast.show('课程已经是您的了');
    });
  };
  // In full screen the foot is gone, and the acts are found over the film instead. The cover from
  // the page data goes first, so that the picture stays the one that led here.
  return (
    <Page
      name="课程详情页"
      scrolls={false}
      ground={colours.stage}
      footer={!video.isFullScreen && <Foot store={store} onBuy={hasWhole ? undefined : buy} />}
    >
      <Film store={store} cover={cover || course.coverImgs[0]} onBuy={buy} />
      <ScrollView style={styles.content} contentContainerStyle={styles.scrolled}>
        <About course={course} />
        <Lessons video={video} isPreview={!hasWhole} />
        <Courseware course={course} onBuy={buy} />
        {about !== '' && (
          <Card title="课程介绍">
            <AdaptorText byPeople selectable style={styles.text}>
              {about}
            </AdaptorText>
          </Card>
        )}
        {recommended.length > 0 && <Recommended courses={recommended} />}
      </ScrollView>
    </Page>
  );
});

/**
 * The course once it is loaded, without the undefined that it has before.
 */
type Shown = NonNullable<CourseStore['course']>;
type FilmProps = {store: CourseStore; cover: string; onBuy(): void};

/** The player with what lies over a film that has ended, or of which only the beginning may be seen. */
const Film = observer(function Film({store, cover, onBuy}: FilmProps) {
  const video = store.video!;
  const {author, price, recommended, lessons} = store.course!;
  const leaveFullScreen = () => video.setFullScreen(false);
  // For the masks over the film: the first press leaves full screen, the next one leaves the page.
  const back = () => (video.isFullScreen ? leaveFullScreen() : router.goBack());
  // Undefined if nothing is recommended; the mask then gets no course to offer.
  const [other] = recommended;
  // `at` counts from 0 and places shown to people from 1. While the first lesson plays, `at` is 0:
  // the next is lessons[1] and is called place 2. After the last lesson this is undefined.
  const following = lessons[video.at + 1];
  return (
    <Player
      video={video}
      cover={cover}
      onBack={() => router.goBack()}
      acts={<FilmActs store={store} />}
      preview={<MaskPreviewBottom time={video.length} toBuy={onBuy} />}
      previewEnd={
        <MaskPreviewEndCenter
          time={video.length}
          price={yuanText(price)}
          toBuy={onBuy}
          reload={() => void video.reload()}
          onBack={back}
        />
      }
      end={
        <CourseMaskCenter
          isFullScreen={video.isFullScreen}
          waitTime={WAIT}
          following={following && {place: video.at + 2, title: following.title}}
          next={() => void video.next()}
          reload={() => void video.reload()}
          stay={() => video.stay()}
          onBack={back}
          author={{avatar: author.headPhotoSource, name: author.nickname}}
          recommendCourse={other && {...other, cover: other.coverImgs[0]}}
          play={() => {
            // Full screen ends first, as the other course opens on a page of its own. `play`
            // relies on `other`, which is there whenever the mask has a course to offer.
            leaveFullScreen();
            router.push('courseDetails', toDetails(other));
          }}
        >
          <FilmActs store={store} />
        </CourseMaskCenter>
      }
    />
  );
});

/**
 * Title, figures and author. Owners don't get the button that reports their own course.
 */
const About = ({course}: {course: Shown}) => {
  const {title, author, lessons} = course;
  return (
    <View style={styles.about}>
      <AdaptorText byPeople role="heading" selectable style={styles.title}>
        {title}
      </AdaptorText>
      <View style={styles.line}>
        <AdaptorText style={styles.figures}>
          {`${NumberUtil.formatNumber(course.effectivePlays)} 次播放 · ${lessons.length} 课，共 ${spanText(course.duration)}`}
        </AdaptorText>
        {!course.isOwner && (
          <Press reach={12} onPress={() => report(course)}>
            <AdaptorText style={styles.figures}>举报</AdaptorText>
          </Press>
        )}
      </View>
      <View style={styles.author}>
        <PersonRow
          name={author.nickname}
          picture={author.headPhotoSource}
          note={author.levelName}
          right={<AttentionButton userId={author.userId} />}
          onPress={() => void gotoNamed('UserDataPage', {userId: author.userId})}
        />
      </View>
    </View>
  );
};

/**
 * Courses are keyed by their number, so a row keeps its state if the list changes its order.
 */
const Recommended = ({courses}: {courses: Shown['recommended']}) => (
  <>
    <AdaptorText role="heading" style={styles.more}>
      接着学
    </AdaptorText>
    <Rows>
      {courses.map(each => (
        <CourseItem key={each.topicId} item={each} />
      ))}
    </Rows>
  </>
);

/** Reports know courses by the number that thanks have for them, too. */
const report = ({topicId: replyId, title: content, author: {userId: id, nickname: name}}: Shown) =>
  void gotoNamed('accusation', {content, replyId, replyType: COURSE, beReportedUser: {id, name}});

/** What can be done with a course, below it and over its film. */
function actsOf(store: CourseStore, video: VideoModal) {
  // Read afresh at each render of the two observers that call this, so the acts work with the
  // course as it stands then. It must not be called before the load.
  const {topicId, title, author, coverImgs, isOwner} = store.course!;
  const leaveFullScreen = () => video.setFullScreen(false);
  return {
    isOwner,
    // A failure is swallowed here, or it would become an unhandled rejection. The heart shows what
    // the store holds.
    like: () => void store.like().catch(() => {}),
    // The answer says whether the course is kept now, which chooses the words. The second handler
    // takes a failure of the request and stays silent, so nobody is told of a change that didn't
    // happen.
    collect: () =>
      void store.collect().then(
        isKept => Toast.show(isKept ? '已收藏，可在“我的收藏”里找到' : '已取消收藏'),
        () => {},
      ),
    // Sharing and thanking open something of their own and so leave full screen first; a like or a
    // star leaves the film as it is.
    share() {
      leaveFullScreen();
      // The link carries the course's number and its first cover, the two values that
      // CourseDetailsPage reads from its page data.
      const webpageUrl = DomainUtil.getUrl(`/?${linkTo('courseDetails', {topicId, cover: coverImgs[0]})}`);
      // Handed over twice: for a copied link and as the general callback of the share sheet.
      const tell = () => store.tellSharing();
      shareManger.showShareModal({title, desc: `${author.nickname}的课程`, webpageUrl, onCopied: tell}, tell);
    },
    thank() {
      leaveFullScreen();
      // Thanks are addressed by kind and number: COURSE tells that the number is a course's. No
      // chart belongs to it, hence the 0.
      const rewarded = {rewardType: COURSE, rewardReplyId: topicId, paiPanId: 0};
      void reward(rewarded, {id: author.userId, nickName: author.nickname}, () => Toast.show('谢谢您的心意'));
    },
  };
}

/**
 * The acts over the film, used both by the player and by the mask at the end of a lesson.
 */
const FilmActs = observer(function FilmActs({store}: {store: CourseStore}) {
  const {like, collect, share, thank, isOwner} = actsOf(store, store.video!);
  // Without likes the word 赞 stands where the number would, while the spoken label still says 0.
  const {isUp, upSum} = store.course!;
  return (
    <View style={styles.row}>
      <FilmTile
        icon={Heart}
        on={isUp}
        label={upSum ? String(upSum) : '赞'}
        aria-label={isUp ? `已赞，${upSum}` : `赞，${upSum}`}
        onPress={like}
      />
      <FilmTile icon={Star} on={store.isFavourite} label={store.isFavourite ? '已收藏' : '收藏'} onPress={collect} />
      <FilmTile icon={Share2} label="分享" onPress={share} />
      {mayThank && !isOwner && <FilmTile icon={Gift} label="赞赏" onPress={thank} />}
    </View>
  );
});

/**
 * The same acts as over the film, in the look of the page. `onBuy` is missing once the whole
 * course is open, and that alone decides whether there is a button to buy.
 */
const Foot = observer(function Foot({store, onBuy}: {store: CourseStore; onBuy?(): void}) {
  const {like, collect, share, thank, isOwner} = actsOf(store, store.video!);
  const {isUp, upSum, price} = store.course!;
  // Without the button the tiles spread over the whole width; beside it they stand close together.
  const tiles = (
    <View style={[styles.row, !onBuy && styles.spread]}>
      <Tile
        icon={Heart}
        on={isUp}
        label={upSum ? String(upSum) : '赞'}
        aria-label={isUp ? `已赞，${upSum}` : `赞，${upSum}`}
        onPress={like}
      />
      <Tile icon={Star} on={store.isFavourite} label={store.isFavourite ? '已收藏' : '收藏'} onPress={collect} />
      <Tile icon={Share2} label="分享" onPress={share} />
      {mayThank && !isOwner && <Tile icon={Gift} label="赞赏" onPress={thank} />}
    </View>
  );
  // After a purchase, or a reload that finds the course owned already, the next render ends here
  // and the price disappears.
  if (!onBuy) return tiles;
  return (
    <Buttons>
      {tiles}
      <Button style={styles.buy} onPress={onBuy}>{`购买 ${yuanText(price)}`}</Button>
    </Buttons>
  );
});

/**
 * The content has a ground of its own, because the page behind it has the stage colour meant for
 * the film.
 */
const styles = StyleSheet.create({
  content: {flex: 1, backgroundColor: colours.ground},
  scrolled: {paddingBottom: space.padding},
  about: {paddingTop: 12, backgroundColor: colours.card},
  title: {marginHorizontal: space.padding, fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  line: {...inFront, flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginHorizontal: space.padding},
  figures: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.faint},
  author: {marginTop: 2},
  text: {fontSize: type.text, lineHeight: 24, color: colours.ink},
  more: {
    marginTop: 20,
    marginHorizontal: space.padding + 4,
    fontSize: type.body,
    lineHeight: 24,
    fontWeight: '600',
    color: colours.ink,
  },
  row: {flexDirection: 'row', alignItems: 'center'},
  // It needs all its room beside the four signs if letters are large.
  buy: {paddingHorizontal: 4},
  spread: {justifyContent: 'space-around'},
});
