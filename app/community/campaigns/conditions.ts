/*
 * Turns the limits of a campaign into lines of text for the user. conditionsOf gathers candidates
 * from rangeOf, lengthOf and its own checks, each giving a text or an empty or false value, and
 * then drops those without words.
 */
import {t} from '../../ground/shell/I18n.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';
import {type Activity, ActivityGroup, ActivityType, SubmissionTimeRange} from './campaign.ts';

const text = (name: string, values?: Record<string, string | number>) => t(`biz_ui.activity.${name}`, values);
const dateOf = (moment: {time: number} | undefined) => (moment ? timestampFormatDateStr(moment.time) : '');
/**
 * Rounds to whole minutes: 600 seconds give 10, and 100 seconds give 2.
 */
const minutes = (seconds: number) => Math.round(seconds / 60);

/**
 * An unknown range gives false, and so no line.
 */
function rangeOf({range, minDate, maxDate}: Activity) {
  const [from, to] = [dateOf(minDate), dateOf(maxDate)];
  if (range === SubmissionTimeRange.ACTIVITY) return text('range.inActivity');
  if (range === SubmissionTimeRange.BEFORE) return text('range.before', {time: to});
  if (range === SubmissionTimeRange.AFTER) return text('range.after', {time: from});
  if (range === SubmissionTimeRange.BETWEEN) return text('range.between', {start: from, end: to});
  return range === SubmissionTimeRange.ALL && text('range.all');
}

/**
 * Articles are measured in characters and films in seconds, shown as minutes. For films a bound of
 * 0 means none: 600 and 1800 give a line from 10 to 30 minutes, 600 and 0 only the lower bound.
 */
function lengthOf({type, minLength, maxLength}: Activity) {
  if (type === ActivityType.TOPIC) return minLength > 0 && text('length.min', {min: Math.round(minLength)});
  const [min, max] = [minutes(minLength), minutes(maxLength)];
  if (minLength > 0 && maxLength > 0) return text('video.maxAndMin', {min, max});
  if (maxLength > 0) return text('video.max', {max});
  return minLength > 0 && text('video.min', {min});
}

/** The conditions for a contribution to take part. */
export function conditionsOf(activity: Activity) {
  const {type, range, group, minLength, maxLength, videoType} = activity;
  // A forum of nothing but spaces counts as no limit.
  const forum = activity.forum.trim();
  const isArticle = type === ActivityType.TOPIC;
  const isFree = range === SubmissionTimeRange.ALL && group === ActivityGroup.ALL && !forum;
  // Only articles can be summed up in one line, since a film always has the line for single or
  // several videos.
  if (isArticle && isFree && minLength <= 0 && maxLength <= 0) return [text('all')];
  return [
    rangeOf(activity),
    lengthOf(activity),
    !isArticle && text(videoType ? 'video.set' : 'video.single'),
    group === ActivityGroup.FREE && text('free'),
    group === ActivityGroup.CHARGE && text('charge'),
    forum && text('limitForum', {forum}),
  ].filter(line => typeof line === 'string' && line !== '') as string[];
}
