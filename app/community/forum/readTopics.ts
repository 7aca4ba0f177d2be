import {observable, runInAction} from 'mobx';
import {currentLogin} from '../../ground/shell/login.ts';
import type {Topic} from './records.ts';

/** Topics as they stood when they were read last. */
const known = observable.map<string, Topic>(undefined, {deep: false});
const keyOf = ({topicId}: Topic) => `${topicId} ${currentLogin.userId() ?? 0}`;

export const noteTopic = (topic: Topic) => runInAction(() => known.set(keyOf(topic), topic));

/** The later of what a list holds and what its reader has seen since: whoever comes back finds the list in its place, and true. */
export function latestOf(topic: Topic) {
  const read = known.get(keyOf(topic));
  return read && read.totalViews > topic.totalViews ? read : topic;
}
