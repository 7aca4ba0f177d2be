import {NEEDS} from '../../../almanac/liuyao/asked/learned/heads.ts';
import {weigh} from '../../../almanac/liuyao/asked/learned/weigh.ts';
import type {Need} from '../../../almanac/liuyao/asked/helpFor.ts';
import {LETTERS} from './letters.ts';

/** How likely it has to be that somebody is in danger, to put their letter before all others, or above most. */
const ALARM = {clear: 0.88, maybe: 0.3};
/** Those who write about money complain, and are in no danger. */
const AT_EASE: readonly string[] = ['calm', 'swindle', 'gambling'];

function weighed(words: string) {
  const needs = weigh(words, LETTERS).needs.map((share, at) => ({need: NEEDS[at], share}));
  const dangers = needs.filter(({need}) => !AT_EASE.includes(need)).sort((one, other) => other.share - one.share);
  return {need: dangers[0].need as Need, share: dangers.reduce((sum, {share}) => sum + share, 0)};
}

/** Whether a letter to the operator tells of somebody in danger. */
export function needIn(letter: string) {
  const whole = weighed(letter);
  // One sentence among many others may tell it. By itself it often sounds worse than it is meant: "他才六岁".
  const sentences = letter.split(/[。！？!?\n]+|\.\s/).filter(sentence => /\p{L}{2}/u.test(sentence));
  const {need, share} = sentences.map(weighed).reduce((most, one) => (one.share > most.share ? one : most), whole);
  const isClear = share > ALARM.clear && whole.share > ALARM.maybe;
  return isClear || whole.share > ALARM.maybe || share > ALARM.clear ? {need, isClear} : undefined;
}
