import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {LINE_NAMES, RELATIONS} from '../../../almanac/liuyao/features.ts';
import {lyTypeData} from '../paipan/index.ts';
import {get, put} from '../../ground/shell/storage.ts';

/**
 * The features to look for in one line, or in the lines of one relation. `spirit`, `relation` and `branch` hold one word at most.
 */
export type Wish = {spirit: string; relation: string; branch: string; words: readonly string[]};
type Wishes = Record<string, Wish>;

const NOTHING: Wish = {spirit: '', relation: '', branch: '', words: []};
const wishless = (subjects: readonly string[]): Wishes => Object.fromEntries(subjects.map(name => [name, NOTHING]));
const wordsIn = ({spirit, relation, branch, words}: Wish) => [spirit, relation, branch, ...words].filter(Boolean);

/** Marks that separate words, however somebody writes them. */
const SEPARATORS = /[`~!@#$%^&*()_\-+=<>?:"{}|,./;'\\[\]·！￥…（）—《》？：“”【】、；‘，。\s]+/;
const splitWords = (text: string) => text.split(SEPARATORS).filter(Boolean);

const ANY = -1;
const FORM = 'isUseCaseBaseV2';

/** The features that somebody looks for in the case base. They stay until they are reset, so that a search can be refined. */
export class CaseSearch {
  type1 = 0;
  type2 = ANY;
  main = '';
  changed = '';
  /** The form of the six lines, in place of that of the relations. */
  byLine = true;
  lines = wishless(LINE_NAMES);
  relations = wishless(RELATIONS);
  /** Written by hand; the next choice takes its place. */
  typed: string | undefined = undefined;

  constructor() {
    makeAutoObservable(this, {lines: observableRef, relations: observableRef});
  }

  async recallForm() {
    const byLine = await get<boolean>(FORM, 1).catch(() => true);
    runInAction(() => void (this.byLine = byLine));
  }

  switchForm() {
    this.byLine = !this.byLine;
    this.typed = undefined;
    void put(FORM, 1, this.byLine);
  }

  get wishes() {
    return this.byLine ? this.lines : this.relations;
  }

  get terms(): string[] {
    // Hexagrams are read from the bottom up.
    const subjects = this.byLine ? LINE_NAMES.toReversed() : RELATIONS;
    return [
      ...(this.main ? [`主卦${this.main}`] : []),
      ...(this.changed ? [`变卦${this.changed}`] : []),
      ...subjects.flatMap(name => wordsIn(this.wishes[name]).map(word => name + word)),
    ];
  }

  get text() {
    return this.typed ?? this.terms.join('，');
  }

  get typeName() {
    const first = lyTypeData.find(({value}) => value === this.type1);
    if (!this.type1 || !first) return '';
    const second = first.values.find(({value}) => value === this.type2)?.name ?? '全部';
    return `${first.name} · ${second}`;
  }

  wish(subject: string, change: Partial<Wish>) {
    const changed = {...this.wishes, [subject]: {...this.wishes[subject], ...change}};
    if (this.byLine) this.lines = changed;
    else this.relations = changed;
    this.typed = undefined;
  }

  /** Only one line holds the world, and one the response. Pressing it again takes the mark away. */
  mark(line: string, word: '持世' | '持应') {
    const had = this.lines[line].words.includes(word);
    this.lines = Object.fromEntries(
      Object.entries(this.lines).map(([name, wish]) => {
        const words = wish.words.filter(other => other !== word);
        return [name, {...wish, words: name === line && !had ? [...words, word] : words}];
      }),
    );
    this.typed = undefined;
  }

  chooseType(type1: number, type2: number) {
    this.type1 = type1;
    this.type2 = type2;
  }

  write(text: string) {
    this.typed = text;
  }

  chooseHexagram(place: 'main' | 'changed', name: string) {
    this[place] = name;
    this.typed = undefined;
  }

  reset() {
    this.type1 = 0;
    this.type2 = ANY;
    this.main = this.changed = '';
    this.lines = wishless(LINE_NAMES);
    this.relations = wishless(RELATIONS);
    this.typed = undefined;
  }

  /** Says what is missing before it can be searched. */
  get missing(): string | undefined {
    if (!this.type1) return '先选择类别';
    return splitWords(this.text).length ? undefined : '再选一个卦或爻的特征';
  }

  get query() {
    return {features: splitWords(this.text).join(' '), selectedType1: this.type1, selectedType2: this.type2};
  }
}

export const caseSearch = new CaseSearch();
