import {qiguaType} from '../../paipan/index.ts';
import {t} from '../../../ground/shell/I18n.ts';

type Prompt = {
  /** The first text begins with the method's name, which the card doesn't repeat. */
  lead: number;
  texts: string[];
};

const {MANNUAL, APPOINTED, SINGULAR, EVEN, TIME, AUTOMATED, DIVINENAME, HANZI, SHAKE} = qiguaType;
const automatic: Prompt = {lead: 5, texts: ['autoPromptMessage1', 'autoPromptMessage2']};

const prompts: Record<number, Prompt> = {
  [MANNUAL]: {lead: 5, texts: ['manualMessage1', 'manualMessage2']},
  [APPOINTED]: {lead: 6, texts: ['onLineMessage']},
  [SINGULAR]: {lead: 5, texts: ['singularMessage1', 'singularMessage2']},
  [EVEN]: {lead: 5, texts: ['evenMessage1', 'evenMessage2']},
  [TIME]: {lead: 5, texts: ['timeMessage1', 'timeMessage2']},
  [AUTOMATED]: automatic,
  [DIVINENAME]: {lead: 5, texts: ['divineNameMessage']},
  [HANZI]: {lead: 5, texts: ['hanziMessage']},
  [SHAKE]: {lead: 6, texts: ['shakeMessage']},
};

/** How a method works, in a sentence or two. */
export function qiguaTypeText(qigua: number) {
  const {lead, texts} = prompts[qigua] ?? automatic;
  return texts.map((name, index) => t(`bus.qigua.lyQigua.${name}`).slice(index ? 0 : lead)).join('');
}
