import {sideOf} from '../interpretation/condition.ts';
import type {Matter} from '../interpretation/matter.ts';
import type {Stretch} from './course.ts';
import type {Opinion} from './opinions.ts';

type Found = {matter: Matter; course: readonly Stretch[]; opinions: readonly Opinion[]; answers: number};

/** Brings all parts of a report together: what the matter turns on, when to act and when to wait, where the masters stand. */
export const findingsOf = (found: Found): string[] =>
  [keyOf(found), timesOf(found), agreementOf(found)].filter(Boolean);

function keyOf({matter: {facts, grade}}: Found) {
  const sign = grade < 2 ? 1 : -1;
  const [key] = sideOf(facts, sign);
  if (!key) return '';
  return sign > 0 ? `底气在“${key.says}”。` : `症结在“${key.says}”。`;
}

function timesOf({matter, course}: Found) {
  // Nobody waits for a good day to look for a child, or to see a doctor, and an exam has its own.
  if (matter.subject.care || matter.subject.isDated) return '';
  const sorted = course.toSorted((a, b) => b.weight - a.weight);
  const [best, worst] = [sorted[0], sorted.at(-1)!];
  if (best.weight <= 0 || worst.weight >= 0) return '';
  const begins = matter.subject.isQuick ? '' : '起';
  const when = (stretch: Stretch) => {
    const {name, from} = stretch;
    return stretch === course[0] ? `眼下的${name}` : `${name}（${from.month} 月 ${from.day} 日${begins}）`;
  };
  return `往后看，${when(best)}最得力，${when(worst)}最难。要紧的动作放在前者，后者只守不攻。`;
}

/** One voice is no agreement, unless it agrees with what was worked out here. */
function agreementOf({opinions: [first], answers}: Found) {
  if (!first) return '';
  const isUseGod = first.note === '用神';
  const line = first.point.replace(/发动$/, '');
  if (first.num < 2) return isUseGod ? `大师也落在${line}上，与推演取的用神一致。` : '';
  const common = line.startsWith('应期') ? `说${line}` : `落在${line}上`;
  return `${answers} 位大师里有 ${first.num} 位${common}，${isUseGod ? '与推演取的用神一致' : '这是他们共同的依据'}。`;
}
