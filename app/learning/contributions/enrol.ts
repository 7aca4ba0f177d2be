import {toJS} from 'mobx';
import {uploadFiles} from '../../ground/media/index.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import {Silence} from '../../ground/network/transport.ts';
import type {Batch, WrittenCourse} from './Batch.ts';
import type {ContributionVideo} from './ContributionVideo.ts';

/** Nobody can say whether the service has heard of it. */
export const isUnanswered = (failure: unknown) =>
  failure instanceof Silence || (failure instanceof Refused && failure.isUnanswered);

/** Covers that the service has got already for a batch that it hasn't taken yet. */
const brought = new Map<string, number>();

/** The number of a kept picture, or the address of one that the service has. */
export async function bringCover(cover: string) {
  if (!cover.startsWith('kept:')) return cover;
  if (!brought.has(cover)) {
    const [id] = await uploadFiles([{path: cover, mime: 'image/jpeg', name: 'cover.jpg'}], {business: 'course'});
    brought.set(cover, id);
  }
  return String(brought.get(cover));
}

const underWay = new Map<Batch, Promise<void>>();

/**
 * Tells the service of films, which travel afterwards. However often it is asked, also after a restart, the service knows them by
 * their keys and answers the same numbers.
 */
export function enrol(batch: Batch) {
  const enrolled = underWay.get(batch) ?? tell(batch).finally(() => underWay.delete(batch));
  underWay.set(batch, enrolled);
  return enrolled;
}

async function tell(batch: Batch) {
  if (batch.course) return tellCourse(batch, batch.course);
  const videos = batch.videos.filter(({isSent}) => !isSent);
  const courses = [];
  for (const video of videos) {
    const {path: _path, courseWarePath: _paper, ...written} = toJS(video);
    courses.push({...written, videoAlbumsId: batch.videoAlbumsId, cover: await bringCover(video.cover)});
  }
  const {topicIds} = await ask('videoAlbum', 'batchAddCourse', {courses: JSON.stringify(courses)});
  videos.forEach(({key}, index) => batch.change(key, {id: topicIds[index], isSent: true}));
  batch.turn(batch.stage);
  // Corrected words need no upload.
  for (const {key} of batch.videos.filter(isWhole)) batch.remove(key);
}

/** The lessons travel one by one, and are told apart by their places. */
async function tellCourse(batch: Batch, {key, title, des, price, categoryId, cover}: WrittenCourse) {
  const {videos} = batch;
  const sections = videos.map((video, index) => ({
    index,
    name: video.title,
    size: video.videoSize,
    ...(video.courseWareName && {courseWare: {name: video.courseWareName, size: video.courseWareSize}}),
  }));
  const {topic_id: id} = await ask('course', 'insertCourse', {
    key,
    forum_id: categoryId,
    cover: await bringCover(cover || videos[0].cover),
    price,
    subject: title,
    message: des,
    course_list: JSON.stringify(sections),
  });
  videos.forEach(({key: film}, section) => batch.change(film, {id, section, isSent: true}));
  batch.turn(batch.stage);
}

const isWhole = ({path, courseWarePath}: ContributionVideo) => !path && !courseWarePath;
