import {makeAutoObservable} from 'mobx';
import {type Aspect, aspectsFor} from '../../../almanac/liuyao/aspects.ts';
import type {Judgement} from '../../../service/community/judgements/judgementsOf.ts';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {ask} from '../../ground/network/ask.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {currentLogin} from '../../ground/shell/login.ts';

export type {Judgement};

/** An answer that speaks of single aspects. */
type Judged = {id: number; judgements?: readonly Judgement[]};

export type LabelPageData = {
  paiPanId: number;
  type1: number;
  type2: number;
  /** An own one that is corrected. */
  answer?: Judged;
  /** So many signs the reward asks for. */
  leastWords?: number;
};

export type Assertion = {assertion: string; inference: string; suggestion: string};
type Said = Record<string, Assertion | undefined>;

const NOTHING: Assertion = {assertion: '', inference: '', suggestion: ''};
const DRAFT = 'assertions';

const isEmpty = (said: Assertion) => !said.assertion && !said.inference && !said.suggestion;

/** A conclusion counts with its grounds. */
const isComplete = ({assertion, inference}: Assertion) => Boolean(assertion.trim() && inference.trim());

/**
 * A master's judgements on a chart, aspect by aspect. They are kept on the phone from the first sign on, and until the service
 * has taken them: closing a page, a restart or a failed sending loses nothing.
 */
export class AssertionStore {
  readonly aspects: readonly Aspect[];
  readonly name: string;
  private readonly paiPanId: number;
  private readonly answerId: number;
  /** The judgements of the answer that is corrected. */
  private readonly said: Said;
  private written: Said = {};
  private readonly forget: () => void;

  constructor({paiPanId, type1, type2, answer}: LabelPageData) {
    this.paiPanId = paiPanId;
    this.answerId = answer?.id ?? 0;
    this.aspects = aspectsFor(type1, type2);
    this.said = Object.fromEntries((answer?.judgements ?? []).map(({id, name: _, ...said}) => [id, said]));
    this.name = nameOf({paiPanId, answer});
    makeAutoObservable<this, 'paiPanId' | 'answerId' | 'said' | 'forget'>(this, {
      aspects: false,
      name: false,
      paiPanId: false,
      answerId: false,
      said: false,
      forget: false,
    });
    this.forget = keepDraft<Said>(DRAFT, this.name, {
      read: () => (Object.keys(this.written).length ? this.written : undefined),
      restore: kept => (this.written = {...kept, ...this.written}),
    });
  }

  of(id: string): Assertion {
    return this.written[id] ?? this.said[id] ?? NOTHING;
  }

  write(id: string, change: Partial<Assertion>) {
    this.written[id] = {...this.of(id), ...change};
  }

  /** Begun, and not yet fit to be sent. */
  isUnfinished(id: string) {
    return !isEmpty(this.of(id)) && !isComplete(this.of(id));
  }

  get ready() {
    return this.aspects.filter(({id}) => isComplete(this.of(id)));
  }

  /** The last aspect comes first, and all members are texts: so the service has always got it. */
  get assertionObjArray() {
    const replyId = this.answerId ? String(this.answerId) : '';
    const sent = this.ready.toReversed().map(({id}) => {
      const {assertion, inference, suggestion} = this.of(id);
      return {id, replyId, assertion, inference, suggestion};
    });
    return JSON.stringify(sent);
  }

  /** Answers what stands below the chart now. */
  async send() {
    const {paiPanId, assertionObjArray} = this;
    const options = {busy: true, draft: this.answerId ? undefined : {place: [DRAFT, this.name] as const}};
    const {datas} = await ask('publicReply', 'addAssertion', {paiPanId, assertionObjArray}, options);
    const unfinished = Object.entries(this.written).filter(([id]) => this.isUnfinished(id));
    this.forget();
    stores.delete(this.name);
    // They were no part of it, and wait for the next time.
    if (unfinished.length) drafts.save(DRAFT, Object.fromEntries(unfinished), this.name);
    return datas;
  }
}

const stores = new Map<string, AssertionStore>();

const nameOf = ({paiPanId, answer}: Pick<LabelPageData, 'paiPanId' | 'answer'>) =>
  [currentLogin.userId(), paiPanId, answer?.id].join(' ');

/** The list of aspects and the page on which one is written show the same. */
export function assertionsOf(data: LabelPageData) {
  const name = nameOf(data);
  const store = stores.get(name) ?? new AssertionStore(data);
  stores.set(name, store);
  return store;
}
