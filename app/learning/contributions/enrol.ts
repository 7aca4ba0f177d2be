import {runInAction, toJS} from 'mobx';
import {uploadFiles} from '../../ground/media/index.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import {Silence} from '../../ground/network/transport.ts';
import type {Batch} from './Batch.ts';
import type {ContributionVideo} from './ContributionVideo.ts';

/** Nobody can say whether the service has heard of it. */
export const isUnanswered = (failure: unknown) =>
  failure instanceof Silence || (failure instanceof Refused && failure.isUnanswered);

/** Covers that the service has got for a batch that it hasn't taken yet. */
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
  const courses = [];
  for (const video of batch.videos) {
    const {path: _path, courseWarePath: _paper, ...written} = toJS(video);
    courses.push({...written, videoAlbumsId: batch.videoAlbumsId, cover: await bringCover(video.cover)});
  }
  const {topicIds} = await ask('videoAlbum', 'batchAddCourse', {courses: JSON.stringify(courses)});
  runInAction(() => batch.videos.forEach((video, index) => (video.id = topicIds[index])));
  batch.turn(batch.stage);
  // Corrected words need no upload.
  for (const {key} of batch.videos.filter(isWhole)) batch.remove(key);
}

const isWhole = ({path, courseWarePath}: ContributionVideo) => !path && !courseWarePath;
