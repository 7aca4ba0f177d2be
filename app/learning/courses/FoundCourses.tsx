import {useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import {Config} from './Config.ts';
import {CourseItem} from './CourseItem.tsx';
import type {Course} from './records.ts';

const row = (course: Course) => <CourseItem item={course} />;

const LONGEST = 20;
/** A finished word ends with a letter, a digit or a Chinese sign. */
const READABLE = /[a-zA-Z0-9一-龥]$/;

/** Courses with these words in their title, introduction or lessons. */
export function FoundCourses({words: searchText}: {words: string}) {
  const [courses] = useState(
    () =>
      new PagedList<Course>(
        async ({page}) =>
          (
            await ask('easyTopicAction', 'searchTopic', {
              searchText,
              bbsGids: String(Config.course.gid),
              currentPage: page,
            })
          ).topicList,
        {id: ({topicId}) => topicId},
      ),
  );
  if (searchText.length > LONGEST) return <EmptyState text={`最多写 ${LONGEST} 个字`} />;
  if (!READABLE.test(searchText)) return <EmptyState text="只能用汉字、字母和数字搜索" />;
  return (
    <PagedRows
      card
      list={courses}
      row={row}
      waiting={<WaitingRows picture="wide" />}
      empty="没有找到，换个词试试"
      keyboardDismissMode="on-drag"
    />
  );
}
