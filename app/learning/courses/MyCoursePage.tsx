/*
 * Shows two paged lists in tabs: the courses the user has bought and those they have watched. Both
 * draw their rows with CourseItem and describe progress through the same `standingText`. They
 * differ in what stands at the right end, and the history also groups its rows under day headings.
 */
import {observer} from 'mobx-react-lite';
import {useCallback, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Refund} from '../../money/orders/index.ts';
import {lengthText} from '../player/index.ts';
import {CourseItem} from './CourseItem.tsx';
import {getDays, isShowDays} from './days.ts';
import type {Purchased, Watched} from './records.ts';
import {toCourseHome} from './toCourseHome.ts';

/** What the user has bought, and what they have watched. */
export const MyCoursePage = () => (
  <Page title="我的课程" scrolls={false}>
    <Pager tabs={['已购', '看过']} bar={controls => <SimpleTabBar {...controls} />}>
      <CoursePurchased />
      <CourseHistory />
    </Pager>
  </Page>
);

/**
 * The fields that purchases and history have in common, so that one function can describe both.
 */
type Standing = Pick<Purchased, 'isDone' | 'lesson' | 'sections' | 'position'>;

/** How far somebody has come in a course. */
function standingText({isDone, lesson, sections, position}: Standing) {
  // The order matters: a finished course reads 看完了 whatever its position, and one without a lesson
  // reads 还没看 before any position is looked at.
  if (isDone) return '看完了';
  if (!lesson) return '还没看';
  const at = `看到 ${lengthText(position)}`;
  // The lesson number appears only where there are several: lesson 3 of 8 gives 第 3 课 and then the
  // position, a course with one section the position alone.
  return sections > 1 ? `第 ${lesson} 课 · ${at}` : at;
}

const CoursePurchased = observer(function CoursePurchased() {
  // Rows are identified by order rather than by course, and the refund in a row belongs to that
  // order too.
  const [list] = useState(
    () =>
      new PagedList<Purchased>(
        async ({start, limit}) => (await ask('course', 'getCoursePurchased', {start, limit})).courses,
        {id: ({orderId}) => orderId},
      ),
  );
  // `right` is null, not undefined, where there is no refund: CourseItem would fill undefined with
  // the price label. Asking for a refund refreshes the list, so the row takes on its new state.
  const row = useCallback(
    (item: Purchased) => (
      <CourseItem
        item={item}
        watched={item.watched}
        note={standingText(item)}
        right={
          item.refund ? <Refund orderId={item.orderId} state={item.refund} onAsked={() => void list.refresh()} /> : null
        }
      />
    ),
    [list],
  );
  return (
    <PagedRows
      fresh
      card
      list={list}
      row={row}
      waiting={<WaitingRows picture="wide" />}
      empty={<EmptyState text="还没有买过课程" action="去看看" onPress={toCourseHome} />}
    />
  );
});

const CourseHistory = observer(function CourseHistory() {
  const [list] = useState(
    () =>
      new PagedList<Watched>(async ({start, limit}) => (await ask('course', 'getHistory', {start, limit})).courses, {
        // Here the course itself identifies the row, as no order need exist for something watched.
        id: ({topicId}) => topicId,
      }),
  );
  // A heading depends on the time of this row and of the one before it. For index 0 there is no
  // row before, so the second time is undefined. Bought and free courses show progress and leave
  // the right end empty; others read 试看过, and the undefined `right` lets CourseItem show the
  // price.
  const row = (item: Watched, index: number) => (
    <View>
      {isShowDays(item.browseTime.time, list.rows[index - 1]?.browseTime.time) && (
        <AdaptorText role="heading" style={styles.day}>
          {getDays(item.browseTime.time)}
        </AdaptorText>
      )}
      <View style={styles.card}>
        <CourseItem
          item={item}
          watched={item.watched}
          note={item.isBought || item.price === 0 ? standingText(item) : '试看过'}
          right={item.isBought || item.price === 0 ? null : undefined}
        />
      </View>
    </View>
  );
  // Unlike the purchases, this list doesn't ask for `card`: each row brings a card of its own, so
  // that day headings can stand between them.
  return (
    <PagedRows
      fresh
      list={list}
      row={row}
      waiting={<WaitingRows picture="wide" />}
      empty={<EmptyState text="看过的课程会记在这里，随时接着看" action="去看看" onPress={toCourseHome} />}
    />
  );
});

const styles = StyleSheet.create({
  day: {
    marginTop: 16,
    marginBottom: -4,
    marginHorizontal: space.padding + 4,
    fontSize: type.side,
    lineHeight: 20,
    fontWeight: '600',
    color: colours.soft,
  },
  card: {
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
});
