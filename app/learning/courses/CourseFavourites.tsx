/*
 * Lists the user's favourite courses page by page, each as a CourseItem. The list is made once per
 * mount and asks the service by start offset, unwrapping the course from every entry. The number
 * of favourites in the shared account store drives a refresh, so a change made on another page
 * shows up here.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {userZyDataStore} from '../../ground/account/index.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import {CourseItem} from './CourseItem.tsx';
import type {Course} from './records.ts';
import {toCourseHome} from './toCourseHome.ts';

/**
 * Kept outside the component so that the function stays the same between renders.
 */
const row = (course: Course) => <CourseItem item={course} />;

/** The courses that the user has kept. */
export const CourseFavourites = observer(function CourseFavourites() {
  const [courses] = useState(
    () =>
      new PagedList<Course>(
        async ({start}) => (await ask('course', 'getFavourites', {start})).bookArr.map(({topic}) => topic),
        {id: ({topicId}) => topicId},
      ),
  );
  // One that was opened from here may have been let go meanwhile.
  const kept = userZyDataStore.userFavourites.length;
  // While `page` is still falsy there is nothing to bring up to date, so no refresh is asked for.
  // `void` keeps the effect from returning a value, which React would take for a cleanup function.
  useEffect(() => void (courses.page && courses.refresh()), [courses, kept]);
  return (
    <PagedRows
      card
      list={courses}
      row={row}
      waiting={<WaitingRows picture="wide" />}
      empty={<EmptyState text="还没有收藏的课程" action="去看看" onPress={toCourseHome} />}
    />
  );
});
