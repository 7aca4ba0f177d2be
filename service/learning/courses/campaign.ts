/*
 * Builds the page behind an advert: up to five free courses, the most played first, above one
 * button that sends a message to the surrounding app. campaignPage reads the courses and passes
 * its words through the reader's say, and layout puts them together with the styles.
 */
import type {Database} from '../../ground/database.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Reader} from '../../ground/html/reader.ts';
import {COURSES} from './categories.ts';
import {type Course, lessonsOf, SHOWN} from './course.ts';

/** The address of adverts that open the page "courseActivity". */
export const campaignPath = `/course/activity/${COURSES}/1.html`;

const head = `<style>
  article { display: grid; grid-template-columns: 120px 1fr; gap: 12px; align-items: center; margin: 0 0 16px }
  img { width: 120px; border-radius: 8px; display: block } h2 { margin: 0; font-size: 16px } article p { margin: 0; font-size: 13px; color: var(--faint) }
  button { width: 100%; height: 46px; border: 0; border-radius: 23px; background: var(--accent); color: #fff; font: inherit; font-weight: 600; cursor: pointer }
</style>`;

/**
 * Without the React Native web view the message goes to the parent window. The button is looked up
 * at once, so this must stand after it.
 */
const script = `<script>
  const app = window.ReactNativeWebView || {postMessage: text => parent.postMessage(text, '*')};
  document.querySelector('button').onclick = () => app.postMessage(JSON.stringify({action: 'contribution'}));
</script>`;

/** The courses that cost nothing, for those who have never opened one. */
export function campaignPage(db: Database, reader: Reader) {
  const {say} = reader;
  const free = db.all<Course>(`SELECT * FROM course WHERE ${SHOWN} AND price = 0 ORDER BY effectivePlays DESC LIMIT 5`);
  // Authors write the title, so it is escaped lest a "<" in it become markup.
  const rows = free.map(
    ({id, subject, cover}) =>
      `<article><img src="${escape(cover)}" alt=""><div><h2>${escape(subject)}</h2><p>${say(`免费 · ${lessonsOf(db, id).length} 课`)}</p></div></article>`,
  );
  return layout(
    {title: say('零基础看懂一卦'), reader, head},
    `<h1>${say('零基础看懂一卦')}</h1>\n<p>${say('不用交钱，也不用背书，从这几门开始。')}</p>\n${rows.join('\n')}\n<button>${say('去看课程')}</button>${script}`,
  );
}
