/*
 * Puts a course together from a batch of films. Loading wraps the batch in a FilmsForm, and that
 * in a CourseForm, which the observers share: they read fields, complaints and lessons from it and
 * send edits back to it. Matters of single films, such as course papers, frames and the accepted
 * terms, go to the inner FilmsForm, while names, order and removal of lessons go to the
 * CourseForm. Publishing first asks about the cost of the upload, then publishes, and leaves the
 * page if that succeeds.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Plus from 'lucide-react-native/icons/plus';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useCallback} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {BottomInputModal} from '../../ground/kit/BottomInputModal.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {courseCategoryManager, needCategories} from '../courses/index.ts';
import {agreesToCost} from './agreesToCost.ts';
import {batchFor, FilmsForm} from './FilmsForm.ts';
import type {ContributionVideo} from './ContributionVideo.ts';
import {CourseForm, nameFault} from './CourseForm.ts';
import {pickCover} from './CoverSheet.tsx';
import {Disclaimer} from './Disclaimer.tsx';
import {DragRows} from './DragRows.tsx';
import {FilmCover} from './FilmCover.tsx';
import {FilmRow} from './FilmRow.tsx';
import {bareName} from './lessonName.ts';
import {PrivatePriceVm} from './PrivatePriceVm.ts';
import {choosePrice, priceWords} from './Settings.tsx';

/** Puts one course of several lessons together. */
export function ContributeCoursePage() {
  const {key} = usePageData<'contribution'>();
  // The page waits for the batch alone. Prices and categories are fetched alongside without being
  // awaited, so a slow answer to either doesn't hold up the form.
  const load = async () => {
    void PrivatePriceVm.fetchPrices();
    void needCategories();
    return new CourseForm(new FilmsForm(await batchFor({key, isCourse: true})));
  };
  return (
    <LoadedPage load={load} title="投稿课程">
      {vm => <Course vm={vm} />}
    </LoadedPage>
  );
}

const Course = observer(function Course({vm}: {vm: CourseForm}) {
  const {films, course, lacks} = vm;
  const {videos} = films;
  // toReversed() makes a copy, so the manager's own list keeps its order. The names, the chosen
  // index and the index that comes back from Chips all refer to this copy and have to stay with
  // it: categories A, B, C are shown as C, B, A, and index 0 then means C. A course whose category
  // isn't in the list gets -1, which marks no chip.
  const categories = courseCategoryManager.categories.toReversed();
  // The first film is looked up when the frames are asked for, not when the callback is made.
  // After a drag they therefore come from the lesson that is first by then, though `films` is the
  // sole dependency. Without films the list is empty.
  const frames = useCallback(async () => (films.videos[0] ? films.framesOf(films.videos[0]) : []), [films]);
  const page = useOwnPage();
  // The cost is agreed to before anything is published, and a refusal ends it there. If
  // vm.publish() gives a falsy result the page stays, with all that has been entered.
  const publish = async () => {
    if (!(await agreesToCost(films.size))) return;
    if (await vm.publish()) page.replace('MyContribution', {tab: 'video'});
  };
  // Until the course has a cover of its own, the first lesson's is shown, so moving another lesson
  // to the top changes the picture; with no lessons it is an empty string. The submit and add
  // buttons are both disabled while films are still being read. A lesson gets its drag handle from
  // two lessons on, since a single one has nowhere to go.
  return (
    <Page
      title="投稿课程"
      footer={
        <View>
          <Disclaimer checked={films.accepted} onChange={accepted => films.accept(accepted)} />
          <Button disabled={films.reading > 0} sends onPress={publish}>
            {videos.length ? `提交 ${videos.length} 节课` : '提交审核'}
          </Button>
        </View>
      }
    >
      <Card style={styles.form}>
        <Press
          aria-label="换封面"
          style={styles.cover}
          onPress={() => pickCover({frames, onPick: picture => void vm.updateCover(picture)})}
        >
          <FilmCover cover={course.cover || (videos[0]?.cover ?? '')} act="换封面" />
        </Press>
        <Field
          counts
          label="标题"
          value={course.title}
          maxLength={50}
          onChangeText={title => vm.set({title})}
          lacks={lacks.title}
        />
        <Field
          counts
          multiline
          label="简介"
          value={course.des}
          maxLength={200}
          onChangeText={des => vm.set({des})}
          lacks={lacks.des}
        />
        <Lacking words={lacks.category}>
          <Chips
            names={categories.map(({name}) => name)}
            chosen={categories.findIndex(({id}) => id === course.categoryId)}
            onChoose={index => vm.set({categoryId: categories[index].id})}
          />
        </Lacking>
      </Card>
      <Rows>
        <Lacking among="rows" words={lacks.price}>
          <Row
            title="价格"
            value={priceWords(course.price)}
            onPress={() => choosePrice(course.price, ({price}) => vm.set({price}))}
          />
        </Lacking>
      </Rows>
      <Card style={styles.list}>
        <View style={styles.head}>
          <SectionHead title="课时" />
        </View>
        <DragRows
          ids={videos.map(({key}) => key)}
          onMove={(from, to) => vm.move(from, to)}
          row={(index, handle) => (
            <Lesson vm={vm} video={videos[index]} place={index + 1} handle={videos.length > 1 && handle} />
          )}
        />
        <Lacking words={lacks.films} />
        {films.refused.map(({name, words}) => (
          <AdaptorText key={name} role="alert" style={styles.wrong}>{`${name}：${words}`}</AdaptorText>
        ))}
        <Press disabled={films.reading > 0} style={styles.add} onPress={() => void vm.addVideo()}>
          <Sign icon={Plus} size={20} color={colours.accentStrong} />
          <AdaptorText style={[styles.name, {color: colours.accentStrong}]}>
            {films.reading ? `正在读取 ${films.reading} 个视频` : '添加视频'}
          </AdaptorText>
        </Press>
      </Card>
    </Page>
  );
});

/**
 * `place` counts from 1, one more than the index in the list. `handle` is false where there is a
 * single lesson, which React draws as nothing.
 */
type LessonProps = {vm: CourseForm; video: ContributionVideo; place: number; handle: ReactNode};

const Lesson = observer(function Lesson({vm, video, place, handle}: LessonProps) {
  const {films} = vm;
  const {title, courseWareName, cover, duration, key} = video;
  // The input starts with bareName(title) and not with the title itself, and nameFault judges what
  // is typed before it is saved.
  const rename = () =>
    BottomInputModal.show({
      title: '改名',
      defaultText: bareName(title),
      inputMaxLength: 30,
      confirmText: '保存',
      faultOf: nameFault,
      // saveName goes by the place, counted from 1, whereas remove below goes by the film's key.
      // Mixing up place and index would rename the neighbouring lesson.
      onConfirm: name => vm.saveName(place, name),
    });
  // The menu follows the course paper: without one it has three entries, with one it has four, as
  // the second then offers a replacement and the spread adds the entry that takes the paper away.
  // An empty array spreads to nothing.
  const change = () =>
    BottomButtons.show({
      title,
      buttons: [
        {text: '改名', onPress: rename},
        {text: courseWareName ? '更换课件' : '添加 PDF 课件', onPress: () => void films.addCourseWare(video)},
        ...(courseWareName ? [{text: '去掉课件', onPress: () => films.removeCourseWare(video)}] : []),
        {text: '删除', danger: true, onPress: () => vm.remove(key)},
      ],
    });
  // The comparison gives false for a lesson without a paper, and React draws nothing for false;
  // the bare empty string would be handed on as a child.
  return (
    <FilmRow cover={cover} duration={duration} place={place} title={title} handle={handle} onPress={change}>
      {courseWareName !== '' && (
        <View style={styles.paper}>
          <Sign icon={FileText} size={14} color={colours.accentStrong} />
          <AdaptorText byPeople numberOfLines={1} style={styles.note}>
            {courseWareName}
          </AdaptorText>
        </View>
      )}
    </FilmRow>
  );
});

/**
 * The list's card has no padding, so that rows can reach its edges; the head, the refusals and the
 * add button each bring their own 16 at the sides. The add button's text takes `name` and
 * overrides its colour, as the later style in an array wins.
 */
const styles = StyleSheet.create({
  form: {gap: 12},
  cover: {alignSelf: 'flex-start'},
  list: {padding: 0},
  head: {paddingHorizontal: 16, paddingTop: 14, paddingBottom: 2},
  name: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  paper: {flexDirection: 'row', alignItems: 'center', gap: 4},
  note: {flexShrink: 1, fontSize: type.side, lineHeight: 19, color: colours.soft},
  wrong: {marginHorizontal: 16, marginVertical: 6, fontSize: type.side, lineHeight: 19, color: colours.red},
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: 16,
  },
});
