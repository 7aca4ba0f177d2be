/*
 * Shows the courses in tabs, one for each category, once the categories have been fetched. Gallery
 * builds the tabs and remembers which one is shown, and Category draws its courses in two columns
 * from a PagedList. These lists are held by the module and not by a component, so they outlast the
 * page; courseChanged, loginListener and a new mount refresh them. Each Category hands its own way
 * of starting over up to Gallery, which calls the one that belongs to the shown tab.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useRef} from 'react';
import {type FlatList, StyleSheet} from 'react-native';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager, type PagerRef} from '../../ground/kit/Pager.tsx';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {useStartOver} from '../../ground/kit/useStartOver.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {space} from '../../ground/skins/look.ts';
import {courseCategoryManager, RecommendCategoryValue} from './CategoryManager.ts';
import {CourseCard} from './CourseCard.tsx';
import {coursePlaces} from './places.ts';
import type {Course} from './records.ts';
import {WaitingCards} from './WaitingCards.tsx';

/** All courses, by category. */
export const PictureGalleryPage = () => (
  <Loaded load={load} failure="课程没有打开，请检查网络" waiting={<WaitingCards />}>
    {() => <Gallery />}
  </Loaded>
);

/** Those of the start are asked for again: the service may have others by now. */
async function load() {
  await courseCategoryManager.fetchCategories();
}

const Gallery = observer(function Gallery() {
  // The recommended courses stand first, which is why toCourseHome turns to page 0. Tab names,
  // pages and onChangeTab all go by this array, so an index means the same category in each of
  // them.
  const categories = [{name: '推荐', value: RecommendCategoryValue}, ...courseCategoryManager.pictureCategory];
  const pager = useRef<PagerRef>(null);
  const lists = useRef(new Map<number, () => void>());
  const shown = useRef(RecommendCategoryValue);
  useEffect(() => {
    const led = emitter.addListener('toCourseHome', () => pager.current?.goToPage(0));
    return () => led.remove();
  }, []);
  // Both refs are read when this is called, not when it is rendered, so it is the tab shown at
  // that moment that starts over.
  useStartOver(() => lists.current.get(shown.current)?.());
  return (
    <Pager
      ref={pager}
      tabs={categories.map(({name}) => name)}
      bar={controls => <TabBar {...controls} />}
      onChangeTab={index => (shown.current = categories[index].value)}
    >
      {categories.map(({value}) => (
        <Category key={value} forumId={value} onReady={startOver => void lists.current.set(value, startOver)} />
      ))}
    </Pager>
  );
});

const card = (course: Course) => <CourseCard course={course} />;

type Lists = Map<number, PagedList<Course>>;
/** A viewer who comes back to the gallery finds it as it was. */
const known: Lists = new Map();

/**
 * One list for each forumId, made when it is first needed. Category calls this at each render and
 * needs the same object back: its effect depends on the list, and another one would begin without
 * the pages loaded so far.
 */
function listOf(forumId: number) {
  const list =
    known.get(forumId) ??
    new PagedList<Course>(
      async ({start, limit}) => (await ask('course', 'getCourses', {forumId, start, limit})).courses,
      {id: ({topicId}) => topicId},
    );
  known.set(forumId, list);
  return list;
}

function Category({forumId, onReady}: {forumId: number; onReady(startOver: () => void): void}) {
  const list = listOf(forumId);
  const rows = useRef<FlatList<Course>>(null);
  useEffect(() => {
    onReady(() => {
      rows.current?.scrollToOffset({offset: 0, animated: true});
      void list.refresh();
    });
    // What has been bought or added meanwhile.
    const changed = (['courseChanged', 'loginListener'] as const).map(event =>
      emitter.addListener(event, () => void list.refresh()),
    );
    // A list that has a page was filled before this mount, and may have missed events since.
    if (list.page) void list.refresh();
    return () => changed.forEach(each => each.remove());
  }, [list, onReady]);
  return (
    <PagedRows
      ref={rows}
      list={list}
      row={card}
      numColumns={2}
      columnWrapperStyle={styles.pair}
      contentContainerStyle={styles.content}
      waiting={<WaitingCards />}
      ListHeaderComponent={forumId === RecommendCategoryValue ? coursePlaces.use.Lives : undefined}
      empty={forumId === RecommendCategoryValue ? '还没有课程，来讲第一课吧' : '这里还没有课程，先看看别的分类'}
      wayOn={forumId === RecommendCategoryValue ? ['投稿视频', 'contributionPageV2'] : undefined}
    />
  );
}

const styles = StyleSheet.create({
  content: {padding: space.margin, gap: 8},
  pair: {gap: 8},
});
