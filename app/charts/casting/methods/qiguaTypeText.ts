/*
 * Looks up the message names of a method, translates them and joins them into one text. A code
 * without an entry gets the automatic texts.
 */
import {qiguaType} from '../../paipan/toCast/index.ts';
import {t} from '../../../ground/shell/I18n.ts';

const {MANNUAL, APPOINTED, SINGULAR, EVEN, TIME, AUTOMATED, DIVINENAME, HANZI, SHAKE} = qiguaType;
const automatic = ['autoPromptMessage1', 'autoPromptMessage2'];

const prompts: Record<number, string[]> = {
  [MANNUAL]: ['manualMessage1', 'manualMessage2'],
  [APPOINTED]: ['onLineMessage'],
  [SINGULAR]: ['singularMessage1', 'singularMessage2'],
  [EVEN]: ['evenMessage1', 'evenMessage2'],
  [TIME]: ['timeMessage1', 'timeMessage2'],
  [AUTOMATED]: automatic,
  [DIVINENAME]: ['divineNameMessage'],
  [HANZI]: ['hanziMessage'],
  [SHAKE]: ['shakeMessage'],
};

/** How a method works, in a sentence or two, without its name before them, which stands above. */
export function qiguaTypeText(qigua: number) {
  const texts = (prompts[qigua] ?? automatic).map(name => t(`bus.qigua.lyQigua.${name}`));
  // Cuts up to the first full-width colon only: "甲：乙：丙" becomes "乙：丙". Text without such a colon
  // stays whole.
  return texts.join('').replace(/^[^：]+：/, '');
}
