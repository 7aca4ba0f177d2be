import {fill} from './fill.ts';
import type {Phrases, Signs} from './Signs.ts';

const HOLE = '{}';
const STOP = '[，；。：、（）“”\\n]';

/** Words that are small within a sentence. Others may be names. */
const GOES_ON =
  /(?<=[,;] )(An?|Don’t|Don't|For|If|In|It|Look|Love|Much|Nobody|Nothing|Somebody|Take|The|Their|Then|There|They|Things|This|What|When|Your?)\b/g;

/** A clause that was written as a sentence of its own: a comma doesn't hold it to the one before. */
const OPENS =
  /, (?=(?:A|Don’t|Don't|It|Look|Love|Much|Nobody|Nothing|Somebody|Take|The|Their|There|They|Things|This|What|You|Your)\b)/g;

/** `letters` are those that it says by itself. */
type Clause = {shape: RegExp; said: string; letters: number};

/**
 * Says what the service reads from a chart. Its sentences are put together from clauses that are known, `{}` standing for signs of
 * the chart. A text with anything else in it is none of them, and stays as it is.
 */
export class Prose {
  /** The clauses by the letter that they begin with, or by none. */
  private readonly clauses: ReadonlyMap<string, readonly Clause[]>;
  private readonly signs: Signs;

  constructor(clauses: Phrases, signs: Signs) {
    this.signs = signs;
    this.clauses = Map.groupBy(
      Object.entries(clauses).map(([clause, said]) => ({
        first: clause.startsWith(HOLE) ? '' : clause[0],
        shape: shapeOf(clause),
        said,
        letters: clause.replaceAll(HOLE, '').length,
      })),
      ({first}) => first,
    );
  }

  say(text: string): string | undefined {
    let said = '';
    for (let at = 0; at < text.length; ) {
      const next = text[at] === '\n' ? {length: 1, word: '\n'} : this.clauseAt(text, at);
      if (!next) return undefined;
      said += next.word;
      at += next.length;
    }
    const sentences = said
      .replaceAll(' \n', '\n')
      .replace(OPENS, '; ')
      .replace(/\)(?=\w)/g, ') ')
      // Where Chinese goes on after a comma, a Japanese sentence has ended.
      .replace(/(ます|です|ません|ください|ましょう|でしょう)、/g, '$1。')
      // A clause that can begin a sentence may also go on with one.
      .replace(GOES_ON, word => word.toLowerCase())
      .trim();
    return sentences.replace(/(^|\n|[.!?] )([a-z])/g, (_, before, letter) => before + letter.toUpperCase());
  }

  /**
   * The longest clause that is known, since a clause may itself hold commas. Among equally long ones it is the one that says more
   * by itself.
   */
  private clauseAt(text: string, at: number) {
    let longest: {length: number; word: string; letters: number} | undefined;
    for (const {shape, said, letters} of [text[at], ''].flatMap(first => this.clauses.get(first) ?? [])) {
      shape.lastIndex = at;
      const [found, ...holes] = shape.exec(text) ?? [];
      if (!found || found.length < (longest?.length ?? 0)) continue;
      if (found.length === longest?.length && letters <= longest.letters) continue;
      const words = holes.map(hole => this.signs.spell(hole));
      if (!words.includes(undefined)) longest = {length: found.length, word: fill(said, words as string[]), letters};
    }
    return longest;
  }
}

function shapeOf(clause: string) {
  if (new RegExp(`^${STOP}$`).test(clause)) return new RegExp(clause, 'y');
  const literal = clause.split(HOLE).map(part => part.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`${literal.join(`([^，；。：、（）“”\\n]+?)`)}(?=${STOP}|$)`, 'y');
}
