import {makeAutoObservable, observable, runInAction} from 'mobx';
import {isEncodable} from '../../charts/paipan/index.ts';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Config} from './Config.ts';

/** What a master advises the asker to do about their luck. */
export type Advice = {
  /** 0 for one that hasn't been given yet. */
  id: number;
  adviceContent: string;
  direction: string;
  useTime: string;
  /** A product of the shop; 0 for none. */
  productId: number;
  product?: {productId: number; productName: string};
  /** When the asker bought it; 0 for not yet. */
  buyTime?: number;
};

export type Given = {paiPanReplyId: number; advices: readonly Advice[]};

/** More than two things to do nobody does. */
const MOST = 2;
const DRAFT = 'fateAdvice';
const EMPTY: Advice = {id: 0, adviceContent: '', direction: '', useTime: '', productId: 0};

const isEmpty = ({adviceContent, direction, useTime, productId}: Advice) =>
  !adviceContent.trim() && !direction && !useTime && !productId;

const isSame = (one: Advice, other: Advice | undefined) =>
  (['adviceContent', 'direction', 'useTime', 'productId'] as const).every(part => one[part] === other?.[part]);

/** Saved advice by the answer that it belongs to, newer than the answer itself. */
const saved = observable.map<number, readonly Advice[]>();

export const advicesOf = <Given extends Advice>({
  id,
  fateChangeAdvices = [],
}: {
  id: number;
  fateChangeAdvices?: readonly Given[];
}) => saved.get(id) ?? fateChangeAdvices;

/** The advice that a master writes for an answer of theirs. An unsent text is there the next time. */
export class AdviceForm {
  written: Advice[];
  private readonly replyId: number;
  private readonly given: readonly Advice[];
  private readonly forget: () => void;
  private isChecked = false;

  constructor({paiPanReplyId, advices}: Given) {
    this.replyId = paiPanReplyId;
    this.given = advices;
    this.written = advices.length ? [...advices] : [EMPTY];
    makeAutoObservable<this, 'replyId' | 'given' | 'forget'>(
      this,
      {replyId: false, given: false, forget: false},
      {autoBind: true},
    );
    this.forget = keepDraft<Advice[]>(DRAFT, paiPanReplyId, {
      read: () => (this.changed.length ? this.written : undefined),
      restore: kept => {
        if (!this.changed.length) this.written = kept;
      },
    });
  }

  get mayAdd() {
    return this.written.length < MOST;
  }

  add() {
    if (this.mayAdd) this.written.push(EMPTY);
  }

  /** Sent advice stays. */
  get mayDrop() {
    return this.written.length > Math.max(1, this.given.length);
  }

  drop() {
    if (this.mayDrop) this.written.pop();
  }

  change(index: number, change: Partial<Advice>) {
    if (isEncodable(Object.values(change).join(''))) this.written[index] = {...this.written[index], ...change};
  }

  /** One that was given can be changed, and not taken back. */
  private get changed() {
    return this.written.filter((advice, index) => !isSame(advice, this.given[index]) && !isEmpty(advice));
  }

  /** Says what is wrong with an advice, once it has been tried. A second one may stay empty. */
  faultsOf(index: number) {
    const advice = this.written[index];
    if (!this.isChecked || (index > 0 && isEmpty(advice))) return {};
    const {minAdviceContentLength: min, maxAdviceContentLength: max} = Config.fateChangeAdvice;
    const {length} = advice.adviceContent.trim();
    return {
      ...((length < min || length > max) && {
        adviceContent: t('bus.fateChangeAdvice.adviceContentValidError', {min, max}),
      }),
      ...(!advice.productId && {product: t('bus.fateChangeAdvice.productError')}),
    };
  }

  /** Sends what is new. Answers whether it has arrived; nothing while something is wrong, which the fields say. */
  async save(): Promise<'saved' | 'same' | undefined> {
    this.isChecked = true;
    if (this.written.some((_, index) => Object.keys(this.faultsOf(index)).length)) return undefined;
    if (!this.changed.length) return 'same';
    const advice = JSON.stringify(
      this.changed.map(({id, productId, adviceContent, direction, useTime}) => ({
        id,
        productId,
        adviceContent,
        direction,
        useTime,
      })),
    );
    const options = {busy: true, draft: {place: [DRAFT, this.replyId] as const}};
    const {advices} = await ask('fateChangeAdvice', 'save', {replyId: this.replyId, advice}, options);
    runInAction(() => saved.set(this.replyId, advices));
    this.forget();
    return 'saved';
  }
}
