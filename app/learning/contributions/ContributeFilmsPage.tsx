/*
 * Takes one or more films from choice to submission, and also takes back a refused film for
 * correction. The loader finds or fills a batch and wraps it in a FilmsForm, which all components
 * below share as their store: they read films, faults and reading progress from it and send
 * changes back by the film's key or the film itself. Each film is drawn folded or opened,
 * depending on the one key that the store holds as opened. Submitting goes through the store's
 * check, then the question about cost, then the upload, and leaves the page on success.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useCallback} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {getVisualizeSize} from '../../ground/kit/files/getVisualizeSize.ts';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {lengthText} from '../player/index.ts';
import {agreesToCost} from './agreesToCost.ts';
import {FilmsForm, batchFor} from './FilmsForm.ts';
import {type ContributionVideo, newVideo} from './ContributionVideo.ts';
import {pickCover} from './CoverSheet.tsx';
import {Disclaimer} from './Disclaimer.tsx';
import {DragRows} from './DragRows.tsx';
import {FilmCover} from './FilmCover.tsx';
import {FilmRow} from './FilmRow.tsx';
import {PrivatePriceVm} from './PrivatePriceVm.ts';
import {shortTime} from './publishTime.ts';
import {Settings} from './Settings.tsx';

/** Films are chosen, put in order, described and submitted here. */
export function ContributeFilmsPage() {
  // `corrects` is there when the page is opened from a refused film; it holds that film's fields,
  // with its id, in the shape that newVideo takes.
  const {key, videoAlbumsId, corrects} = usePageData<'contributionPageV2'>();
  const load = async () => {
    void PrivatePriceVm.fetchPrices();
    const batch = await batchFor({key, videoAlbumsId, id: corrects?.id});
    // The refused film is put in just when the batch is empty. A batch that already holds films is
    // kept as it is, so what was written earlier isn't doubled or overwritten. newVideo lays the
    // given fields over its defaults: the id stays, while the path, which isn't given, is empty.
    if (corrects && !batch.videos.length) batch.add([newVideo(corrects)]);
    const store = new FilmsForm(batch);
    // A single film is opened at once, as there is nothing else to choose from. With several, the
    // loader opens none.
    if (batch.videos.length === 1) store.open(batch.videos[0].key);
    return store;
  };
  return (
    <LoadedPage load={load} title="投稿视频">
      {store => <Films store={store} />}
    </LoadedPage>
  );
}

const Films = observer(function Films({store}: {store: FilmsForm}) {
  const {videos} = store;
  // Judged by the first film alone. A new film has the id 0 until the service numbers it, and in
  // an empty list the comparison is undefined > 0, which is false, so both count as a new
  // contribution.
  const isCorrection = videos[0]?.id > 0;
  const page = useOwnPage();
  // The order matters: checkSubmit comes first, so that nobody is asked about the cost of films
  // that can't be submitted yet. Each step that fails ends the submission and leaves the page
  // standing.
  const submit = async () => {
    if (!store.checkSubmit() || !(await agreesToCost(store.size))) return;
    if (await store.submit()) page.replace('MyContribution', {tab: 'video'});
  };
  // False without films, so the terms and the submit button appear along with the first film.
  const footer = videos.length > 0 && (
    <View>
      <Disclaimer checked={store.accepted} onChange={accepted => store.accept(accepted)} />
      <Button disabled={store.reading > 0} sends onPress={submit}>
        {isCorrection ? '重新提交' : `提交 ${videos.length} 个视频`}
      </Button>
    </View>
  );
  // Settings for all films at once make sense from two films on; a single film has the same
  // Settings in its opened row. Lifting a row folds the films first, so that a tall opened form
  // isn't dragged about. A correction has no add button, which keeps it to the film that was
  // refused.
  return (
    <Page
      title={isCorrection ? '修改投稿' : '投稿视频'}
      right={videos.length > 0 && <TitleButton onPress={() => store.saveDraft()}>存草稿</TitleButton>}
      footer={footer}
    >
      {videos.length > 1 && (
        <Card>
          <SectionHead
            title="一起设置"
            note={`${videos.length} 个视频 · ${lengthText(store.duration)} · ${getVisualizeSize(store.size)}`}
          />
          <View style={styles.below}>
            <Settings videos={videos} onChange={changes => store.setAll(changes)} />
          </View>
        </Card>
      )}
      {isCorrection && videos[0].reason && (
        <Card title="没有通过的原因">
          <AdaptorText byPeople selectable style={styles.text}>
            {videos[0].reason}
          </AdaptorText>
        </Card>
      )}
      {!videos.length && !store.reading && <Beginning />}
      <Card style={styles.list}>
        <DragRows
          ids={videos.map(({key}) => key)}
          onLift={() => store.fold()}
          onMove={(from, to) => store.batch.move(from, to)}
          row={(index, handle) => <Film store={store} index={index} handle={videos.length > 1 && handle} />}
        />
        <Refused store={store} />
        {!isCorrection && <Add store={store} />}
      </Card>
    </Page>
  );
});

const Beginning = () => (
  <View style={styles.beginning}>
    <AdaptorText style={styles.title}>把您会的讲给大家听</AdaptorText>
    <AdaptorText style={styles.note}>
      可一次选多个视频，排好顺序，一起写标题和价格。每个最大 1 GB，通过审核后出现在课程里。
    </AdaptorText>
  </View>
);

/**
 * While films are being read, the status takes the place of the button, so no second choice can be
 * started from here. The line above is drawn where there are films to set it apart from.
 */
const Add = observer(function Add({store}: {store: FilmsForm}) {
  const {length} = store.videos;
  return (
    <>
      {length > 0 && <Hairline />}
      {store.reading > 0 ? (
        <View style={styles.add}>
          <ActivityIndicator aria-hidden size="small" color={colours.accentStrong} />
          <AdaptorText role="status" style={styles.reading}>{`正在读取 ${store.reading} 个视频`}</AdaptorText>
        </View>
      ) : (
        <Press style={styles.add} onPress={() => void store.pickerVideo()}>
          <Sign icon={Plus} size={20} color={colours.accentStrong} />
          <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>
            {length ? '添加视频' : '选择视频'}
          </AdaptorText>
        </Press>
      )}
    </>
  );
});

/**
 * Films itself doesn't read `refused`, so a change in that list redraws these lines and not the
 * whole page. An empty list draws nothing.
 */
const Refused = observer(({store}: {store: FilmsForm}) =>
  store.refused.map(({name, words}) => (
    <View key={name} role="alert" style={styles.refused}>
      <AdaptorText byPeople numberOfLines={1} style={styles.text}>
        {name}
      </AdaptorText>
      <AdaptorText style={styles.wrong}>{words}</AdaptorText>
    </View>
  )),
);

/**
 * The row gets an index and not the film, and looks the film up itself whenever it is drawn.
 */
type FilmProps = {store: FilmsForm; index: number; handle: ReactNode};

const Film = observer(function Film({store, index, handle}: FilmProps) {
  // An index can outlast its film, for instance when the last one is removed before the list is
  // drawn anew. The row then draws nothing instead of reading fields of undefined.
  const video = store.videos[index];
  if (!video) return null;
  // The opened film is known by its key, not by its index, so it stays the opened one if its place
  // changes. The place shown is one more than the index: index 2 is film 3.
  const content =
    store.opened === video.key ? (
      <Opened store={store} video={video} place={index + 1} handle={handle} />
    ) : (
      <Folded store={store} video={video} place={index + 1} handle={handle} />
    );
  // A film that the service has numbered can't be swiped away; the swipe is for films with the id
  // 0.
  if (video.id) return content;
  return <SwipeRow acts={[{text: '删除', danger: true, onPress: () => store.removeVideo(video)}]}>{content}</SwipeRow>;
});

/**
 * The most characters a title may have. The field shows its count once the length exceeds NEAR:
 * nothing at 35 characters, "36/50" at 36.
 */
const TITLE = 50;
/** From this length on, the room that is left matters. */
const NEAR = 35;

/**
 * What a folded and an opened row both need. `place` counts from 1, and `handle` is false where
 * there is a single film.
 */
type RowProps = {store: FilmsForm; video: ContributionVideo; place: number; handle: ReactNode};

const Folded = observer(function Folded({store, video, place, handle}: RowProps) {
  // Until a title is written, the name of the film's file stands for it, here and in the label for
  // screen readers.
  const title = video.title || video.videoName;
  // A fault takes the place of the publishing time on the one line there is, so a folded film
  // still shows that something is wrong with it.
  const fault = store.faultOf(video);
  const time = video.timingPublishFlag ? `${shortTime(video.publishTime)} 发布` : '过审就发布';
  return (
    <FilmRow
      aria-expanded={false}
      aria-label={`第 ${place} 个视频，${title}`}
      cover={video.cover}
      duration={video.duration}
      place={place}
      title={title}
      handle={handle}
      onPress={() => store.open(video.key)}
    >
      <AdaptorText numberOfLines={1} style={fault ? styles.wrong : styles.note}>
        {fault ?? time}
      </AdaptorText>
    </FilmRow>
  );
});

const Opened = observer(function Opened({store, video, place, handle}: RowProps) {
  // Bound to this film's key, so the title, the description and Settings can all hand over just
  // the fields that changed.
  const set = (changes: Partial<ContributionVideo>) => store.set(video.key, changes);
  // The callback stays the same until the store or the film changes, and the frames are fetched
  // when the cover sheet asks for them.
  const frames = useCallback(() => store.framesOf(video), [store, video]);
  // These fields have no line of their own for an error, so they share one below Settings, and
  // their order here is their rank. If both the cover and the price are wrong, the cover's error
  // is shown, and the price's follows once the cover is mended. The title and the description show
  // theirs at their own fields.
  const errors = (['cover', 'forumId', 'price', 'publishTime', 'video'] as const).map(field =>
    store.errorOf(video, field),
  );
  const wrong = errors.find(Boolean);
  // The foot tries its cases in order. A course of several lessons is asked about first, because
  // it has an id above 0 as well and would otherwise be offered a new film in place of its
  // lessons. Another film with an id can have its film replaced, and a new one can be deleted. The
  // head moves outwards by 12 if there is a handle to make room for.
  return (
    <View style={styles.opened}>
      <View style={[styles.head, Boolean(handle) && styles.beside]}>
        <Press
          aria-label="换封面"
          style={styles.cover}
          onPress={() => pickCover({frames, onPick: picture => void store.updateCover(video, picture)})}
        >
          <FilmCover cover={video.cover} duration={video.duration} place={place} act="换封面" />
        </Press>
        <View style={styles.texts}>
          <Field
            value={video.title}
            placeholder="标题"
            maxLength={TITLE}
            clearable="never"
            right={
              video.title.length > NEAR && (
                <AdaptorText style={styles.count}>{`${video.title.length}/${TITLE}`}</AdaptorText>
              )
            }
            onChangeText={title => set({title})}
          />
        </View>
        {handle}
      </View>
      {store.errorOf(video, 'title') && (
        <AdaptorText role="alert" style={styles.wrong}>
          {store.errorOf(video, 'title')}
        </AdaptorText>
      )}
      <Field
        multiline
        value={video.desc}
        placeholder="简介：讲了什么，适合谁看"
        maxLength={500}
        error={store.errorOf(video, 'desc')}
        onChangeText={desc => set({desc})}
      />
      <Settings videos={[video]} onChange={set} />
      {wrong && (
        <AdaptorText role="alert" style={styles.wrong}>
          {wrong}
        </AdaptorText>
      )}
      <View style={styles.foot}>
        <Paper store={store} video={video} />
        {video.hasLessons ? (
          <AdaptorText style={[styles.note, styles.name]}>要换视频，请删除后重新投稿</AdaptorText>
        ) : video.id > 0 ? (
          <Press reach={12} onPress={() => void store.replaceFilm(video)}>
            <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>换视频</AdaptorText>
          </Press>
        ) : (
          <Press reach={12} onPress={() => store.removeVideo(video)}>
            <AdaptorText style={[styles.act, {color: colours.red}]}>删除</AdaptorText>
          </Press>
        )}
      </View>
    </View>
  );
});

/**
 * Whether there is a paper is judged by its name and not by its path. A refused film comes back
 * with the name alone, so its size is 0 and is left out.
 */
const Paper = observer(function Paper({store, video}: Pick<RowProps, 'store' | 'video'>) {
  if (!video.courseWareName)
    return (
      <Press style={styles.paper} onPress={() => void store.addCourseWare(video)}>
        <Sign icon={Plus} size={18} color={colours.accentStrong} />
        <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>PDF 课件</AdaptorText>
      </Press>
    );
  return (
    <View style={[styles.paper, styles.texts]}>
      <Sign icon={FileText} size={20} color={colours.accentStrong} />
      <AdaptorText byPeople numberOfLines={1} style={[styles.text, styles.name]}>
        {video.courseWareName}
      </AdaptorText>
      {video.courseWareSize > 0 && (
        <AdaptorText style={styles.note}>{getVisualizeSize(video.courseWareSize)}</AdaptorText>
      )}
      <Press aria-label="去掉课件" style={styles.drop} onPress={() => store.removeCourseWare(video)}>
        <Sign icon={X} size={16} color={colours.soft} />
      </Press>
    </View>
  );
});

/**
 * As in other cards with rows, the list has no padding and its parts bring their own 16. `name`
 * may shrink, so a long file name is cut short before it pushes the size or the remove button out
 * of the row.
 */
const styles = StyleSheet.create({
  below: {marginTop: 8},
  beginning: {gap: 6, paddingHorizontal: 28, paddingTop: 28, paddingBottom: 8},
  list: {padding: 0},
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: 16,
  },
  act: {fontSize: type.body},
  reading: {fontSize: type.text, color: colours.soft},
  refused: {paddingHorizontal: 16, paddingVertical: 8},
  text: {fontSize: type.text, lineHeight: 22, color: colours.ink},
  wrong: {fontSize: type.side, lineHeight: 19, color: colours.red},
  texts: {flex: 1},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 19, color: colours.soft},
  opened: {gap: 8, padding: 16, paddingTop: 8},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12},
  // The handle's sign stands at the edge, and its room for fingers beyond.
  beside: {marginRight: -12},
  cover: {borderRadius: 8},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  paper: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', gap: 8},
  count: {marginRight: 10, fontSize: type.caption, color: colours.faint},
  name: {flexShrink: 1},
  drop: {alignItems: 'center', marginLeft: 'auto', marginRight: -12},
});
