import {inOneLine} from '../inOneLine.ts';
import {fill} from './fill.ts';
import {Prose} from './Prose.ts';
import {type Phrases, Signs} from './Signs.ts';

export type {Phrases} from './Signs.ts';

type Pattern = {shape: RegExp; phrase: string; signs: number; isSure: boolean; weight: number; isOurs: boolean};

const HAN = /\p{Script=Han}/u;
const HOLE = '{}';
/** Between phrases that stand in one line. */
const DOT = ' · ';
/** Between the parts of a list. */
const COMMA = '、';
/** The app sets a blank or a colon beside what changes. In their own sentences people do so at most beside figures. */
const OURS = /[ ：]\{\}|\{\} /;
const SENTENCE = /[，。？！；]/;
/** Quotation marks may hold whatever people have written. */
const QUOTED = /“\{\}|\{\}”/;
/** So many signs don't agree by chance. */
const SURE = 4;
/** People write long texts, the app doesn't. */
const LONGEST = 160;
const MOST_KEPT = 2000;
/** A word of the craft within a phrase: the signs say how it is called, so that it has one name in all books. */
const TERM = /\[(\p{Script=Han}+)\]/gu;
/** Chinese counts in ten thousands. To begin within a number as well would make a page of digits slow. */
const MANY = /(?<!\d)(\d+(?:\.\d+)?)\s*万/g;
const YUAN = /[¥￥]\s?(\d[\d,.]*)( ?)/g;

/**
 * Says in another language what the app says in Chinese. The Chinese words themselves are the keys, `{}` standing for what
 * changes, so that pages are written as people read them. Unknown words stay Chinese: above all, those that people have written.
 */
export class Phrasebook {
  private readonly phrases: Map<string, string>;
  /** The longer ones without their blanks, which pages and books set in different places. */
  private readonly withoutBlanks: ReadonlyMap<string, string>;
  private readonly patterns: Pattern[];
  private readonly signs: Signs;
  private readonly readings: Prose;
  private readonly terms: Phrases;
  private readonly added = new Set<Phrases>();
  private readonly said = new Map<string, string>();
  private originals: ReadonlyMap<string, string> | undefined;

  /** `signs` are those that charts and calendars are written with, `readings` what the service says of them. */
  constructor(phrases: Phrases, signs: Phrases = {}, readings: Phrases = {}) {
    this.terms = signs;
    const entries = this.named(phrases);
    this.phrases = new Map(entries);
    this.withoutBlanks = new Map(
      entries.filter(([key]) => !key.includes(HOLE) && key.length > SURE).map(([key, said]) => [closed(key), said]),
    );
    this.signs = new Signs(signs);
    this.readings = new Prose(Object.fromEntries(this.named(readings)), this.signs);
    this.patterns = entries
      .filter(([key]) => key.includes(HOLE))
      .map(([key, phrase]) => {
        const signs = key.match(/\p{Script=Han}/gu)?.length ?? 0;
        const isSure = signs >= SURE || QUOTED.test(key);
        // A date has no words of ours around what changes.
        return {
          shape: shapeOf(key, signs < SURE),
          phrase,
          signs,
          isSure,
          // "支付 17 易币" is a payment of 17 coins, not "支付 17" coins.
          weight: signs < SURE && key.startsWith(HOLE) ? signs / SURE : signs,
          isOurs: OURS.test(key) && /\p{L}/u.test(phrase.replace(/\{.*?\}/g, '')),
        };
      })
      .sort((one, other) => other.weight - one.weight || other.shape.source.length - one.shape.source.length);
  }

  /** Whole texts that only a part of the app shows. */
  add(texts: Phrases) {
    if (this.added.has(texts)) return;
    this.added.add(texts);
    for (const [text, said] of this.named(texts)) if (!this.phrases.has(text)) this.phrases.set(text, said);
    this.said.clear();
    this.originals = undefined;
  }

  private named(book: Phrases) {
    return Object.entries(book).map(
      ([key, phrase]) => [key, phrase.replace(TERM, (_, term) => this.terms[term] ?? term)] as const,
    );
  }

  /** The way back: the Chinese name of something, if we call it so. Case, numbers of hexagrams and plurals don't matter. */
  original(name: string): string | undefined {
    if (!this.originals) {
      const named = [...this.phrases, ...Object.entries(this.terms)].filter(([key]) => HAN.test(key[0]));
      this.originals = new Map(named.filter(([key]) => !key.includes(HOLE)).map(([key, said]) => [plain(said), key]));
    }
    return this.originals.get(plain(name));
  }

  /** `byApp`: nobody else can have written it, so that a short phrase is known with any name in it. */
  say(text: string, byApp = false): string {
    if (!HAN.test(text)) return this.priced(this.list(text.split(COMMA)));
    const key = byApp ? `\n${text}` : text;
    const known = this.said.get(key);
    if (known !== undefined) return known;
    const [before] = /^\s*(?:· )?/.exec(text)!;
    const written = text.slice(before.length).trimEnd();
    const after = text.slice(before.length + written.length);
    const words = this.counted(inOneLine(written));
    const whole = (part: string) =>
      this.phrases.get(part) ?? this.signs.spell(part) ?? this.readings.say(part) ?? this.find(part, byApp);
    const inParts = () => words.split(DOT).map(part => whole(part) ?? part);
    // A unit, which stands behind a blank, is written otherwise than a title, and some texts have paragraphs.
    const exact = this.phrases.get(text);
    if (exact !== undefined) return exact;
    // Readings keep their paragraphs.
    const reading = words === written ? undefined : this.readings.say(written);
    const found = reading ?? whole(words) ?? (words.includes(DOT) ? inParts().join(DOT) : undefined);
    const said = before + (found === undefined ? written : this.priced(found)) + after;
    if (this.said.size >= MOST_KEPT) this.said.clear();
    this.said.set(key, said);
    return said;
  }

  /** 1.2万 is 12k where the unit is a thousand. */
  private counted(text: string) {
    if (this.phrases.get('万') !== 'k') return text;
    return text.replace(MANY, (_, count) => {
      const thousands = Math.floor(Number(count) * 10);
      return thousands < 1000 ? `${thousands}k` : `${Math.floor(thousands / 100) / 10}M`;
    });
  }

  /** The sign of the yuan is that of the yen, too. */
  private priced(text: string) {
    const price = this.phrases.get('¥{}');
    return price
      ? text.replace(YUAN, (_, amount, blank) => price.replace(HOLE, amount) + (price.endsWith(HOLE) ? blank : ''))
      : text;
  }

  private find(text: string, byApp = false): string | undefined {
    const exact = this.phrases.get(text) ?? this.withoutBlanks.get(closed(text));
    if (exact !== undefined || text.length > LONGEST) return exact;
    for (const {shape, phrase, signs, isSure, isOurs} of this.patterns) {
      const parts = shape.exec(text)?.slice(1);
      if (!parts || parts.some(part => ` ${part} `.includes(DOT))) continue;
      const said = parts.map(part =>
        HAN.test(part) ? (this.find(part.trim()) ?? this.signs.spell(part.trim())) : this.list(part.split(COMMA)),
      );
      const kept = parts.filter((_, index) => said[index] === undefined);
      if (!isSure && !(byApp && signs > 1) && kept.some(part => !isOurs || SENTENCE.test(part))) continue;
      return fill(
        phrase,
        said.map((part, index) => part ?? parts[index]),
      );
    }
    // What is said of a control stands behind each other with commas, as people's sentences do.
    for (const mark of byApp ? [COMMA, '，'] : [COMMA]) {
      const items = text.split(mark);
      const known = items.length > 1 ? this.itemsOf(items, mark, byApp) : undefined;
      if (known) return known.join(this.phrases.get(mark) ?? this.terms[mark] ?? mark);
    }
    const counted = /^([\d.]+)\s*(\D+)$/.exec(text);
    const unit = counted && this.phrases.get(counted[2]);
    return unit ? fill(`{} ${unit}`, [counted[1]]) : undefined;
  }

  /** An item may hold the mark itself, such as an answer of an exam. */
  private itemsOf(items: string[], mark: string, byApp: boolean): string[] | undefined {
    if (!items.length) return [];
    for (let count = items.length; count > 0; count--) {
      const item = items.slice(0, count).join(mark);
      const said =
        this.phrases.get(item) ?? (count > 1 ? undefined : (this.find(item, byApp) ?? this.signs.spell(item)));
      const rest = said === undefined ? undefined : this.itemsOf(items.slice(count), mark, byApp);
      if (rest) return [said!, ...rest];
    }
    return undefined;
  }

  private list(items: readonly unknown[]) {
    return items.join(this.phrases.get(COMMA) ?? COMMA);
  }
}

const plain = (text: string) => text.trim().toLowerCase().replace(/^\d+ /, '').replace(/s$/, '');
const closed = (text: string) => text.replace(/ /g, '');

/** Beside a figure some pages set no blank: there it may be missing. */
const [BEFORE_FIGURE, BEHIND_FIGURE] = ['(?: |(?=\\d))', '(?: |(?<=\\d))'];

/** A short phrase says nothing by itself: something has to stand in its holes. */
function shapeOf(key: string, isShort: boolean) {
  const literal = key.split(HOLE).map((part, place, parts) => {
    const words = part.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    if (words === ' ') return words;
    const opened = place > 0 ? words.replace(/^ /, BEHIND_FIGURE) : words;
    return place < parts.length - 1 ? opened.replace(/ $/, BEFORE_FIGURE) : opened;
  });
  return new RegExp(`^${literal.join(isShort ? '(.+?)' : '(.*?)')}$`, 's');
}
