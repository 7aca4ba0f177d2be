/*
 * Searches courses for the given words and shows the hits page by page. The search and its list
 * are made once, from the words at mount, so other words need a new mount. Words that are too long
 * or end in an unsuitable sign get a hint in place of the list.
 */
import {useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import {Config} from './Config.ts';
import {CourseItem} from './CourseItem.tsx';
import type {Course} from './records.ts';
import {askInChinese} from '../../ground/shell/languages/askInChinese.ts';

const row = (course: Course) => <CourseItem item={course} />;

const LONGEST = 20;
/** A finished word ends with a letter, a digit or a sign. */
const READABLE = /[a-zA-Z0-9一-龥ぁ-ヿ]$/;

/** Courses with these words in their title, introduction or lessons. */
export function FoundCourses({words}: {words: string}) {
  const [search] = useState(() => askInChinese(words));
  const [courses] = useState(
    () =>
      new PagedList<Course>(
        ({page}) =>
          search(async searchText => {
            // Sends the text that `search` passes in, not `words` itself. The flag after this
            // function is true for page 1 alone.
            const asked = {searchText, bbsGids: String(Config.course.gid), currentPage: page};
            return (await ask('easyTopicAction', 'searchTopic', asked)).topicList;
          }, page === 1),
        {id: ({topicId}) => topicId},
      ),
  );
  // Exactly 20 characters still pass. The checks stand below the hooks, because React needs the
  // same hooks in each render.
  if (words.length > LONGEST) return <EmptyState text={`最多写 ${LONGEST} 个字`} />;
  // Only the last character is tested, so "abc" passes, while "abc!" and empty words get the hint.
  if (!READABLE.test(words)) return <EmptyState text="只能用汉字、字母和数字搜索" />;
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
