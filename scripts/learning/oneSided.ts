import type {Table} from '../../almanac/liuyao/asked/learned/Table.ts';
import {signsOf} from '../../almanac/liuyao/asked/learned/signsOf.ts';
import {weigh} from '../../almanac/liuyao/asked/learned/weigh.ts';
import type {Example} from './examples.ts';
import {languageOf} from './measure.ts';

/** Two signs that follow each other. */
const PAIR = /^([^\s^*]+) ([^\s$]+)$/;
const FEWEST = 5;
const NAMED = 80;

type Known = {words: string; language: string; inDanger: number; everyday: number};

/**
 * What sounds of danger because hardly anybody says it in everyday life here: "想跳", where no example speaks of a new job. Whoever finds
 * everyday words among them writes everyday questions with these.
 */
export function tellOneSided(examples: readonly Example[], table: Table) {
  const known = new Map<string, Known>();
  for (const example of new Map(examples.map(one => [one.question, one])).values())
    for (const sign of signsOf(example.question)) {
      const [, one, next] = PAIR.exec(sign) ?? [];
      if (!next) continue;
      const words = /[a-z]/.test(one + next) ? sign : one + next;
      const language = languageOf({question: words});
      const counts = known.get(words) ?? {words, language, inDanger: 0, everyday: 0};
      counts[(example.need ?? 'calm') === 'calm' ? 'everyday' : 'inDanger']++;
      known.set(words, counts);
    }
  const loudness = ({words, inDanger, everyday}: Known) =>
    ((1 - weigh(words, table).needs[0]) * Math.sqrt(inDanger)) / (1 + everyday);
  const often = [...known.values()].filter(({inDanger}) => inDanger >= FEWEST);
  for (const [language, some] of Map.groupBy(often, ({language}) => language)) {
    const loud = some
      .map(one => ({...one, loudness: loudness(one)}))
      .sort((one, other) => other.loudness - one.loudness);
    console.log(
      `Known from danger only, ${language}: ${loud
        .slice(0, NAMED)
        .map(({words}) => words)
        .join(', ')}`,
    );
  }
}
