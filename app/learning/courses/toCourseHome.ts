import {emitter} from '../../ground/shell/ListenerManager.ts';
import {leadTo} from '../../ground/shell/powers.ts';

/** To the gallery of courses, from anywhere: the circle turns to it, whether it is open or opens now. */
export function toCourseHome() {
  leadTo('易圈');
  emitter.emit('toCourseHome');
}
