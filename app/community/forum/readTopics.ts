import {observable, runInAction} from 'mobx';
import {currentLogin} from '../../ground/shell/login.ts';
import type {Topic} from './records.ts';

/** Topics as they stood when they were read last. */
const known = observable.map<string, Topic>(undefined, {deep: false});
const keyOf = ({topicId}: Topic) => `${topicId} ${currentLogin.userId() ?? 0}`;

export const noteTopic = (topic: Topic) => runInAction(() => known.set(keyOf(topic), topic));

/**
 * The later of the list's topic and the one that its reader has seen since. A reader who comes back finds the list in its place,
 * and true.
 */
export function latestOf(topic: Topic) {
  const read = known.get(keyOf(topic));
  return read && read.totalViews > topic.totalViews ? read : topic;
}
