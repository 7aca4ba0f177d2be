import {makeAutoObservable} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';

type Paper = Reply<'examAction', 'getExamPaper'>;

/** By the numbers of the wire. */
export const QuestionType = {ONE: 1, SEVERAL: 2, WRITTEN: 3} as const;

const PAUSE = 800;
const MINUTE = 60_000;

/** A paper that is being answered. Each answer is kept by the service soon after it was given, so that none is lost with the app. */
export class ExamSheet {
  readonly paper: Paper['examPaper'];
  /** The phone's clock may be wrong: only what is left counts. */
  readonly until: number;
  answers: string[];
  /** The place of the question that is shown. */
  place: number;
  private readonly id: number;
  private readonly unsent = new Set<number>();
  private sending: Promise<void> | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor({answerSheetId, examPaper, answers}: Paper) {
    this.id = answerSheetId;
    this.paper = examPaper;
    this.until = Date.now() + examPaper.countDown * MINUTE;
    this.answers = answers;
    this.place = Math.max(0, answers.indexOf(''));
    makeAutoObservable<this, 'id' | 'unsent' | 'sending' | 'timer'>(this, {
      isKept: false,
      paper: false,
      until: false,
      id: false,
      unsent: false,
      sending: false,
      timer: false,
    });
  }

  get question() {
    return this.paper.questions[this.place];
  }

  get chosen() {
    return this.answers[this.place].split(',').filter(Boolean).map(Number);
  }

  get isLast() {
    return this.place === this.answers.length - 1;
  }

  /** How many questions have no answer yet. */
  get open() {
    return this.answers.filter(answer => !answer.trim()).length;
  }

  /** Whether the service has every answer. */
  get isKept() {
    return !this.unsent.size;
  }

  go(place: number) {
    this.place = place;
  }

  /** To the first question without an answer. */
  goToOpen() {
    this.go(this.answers.findIndex(answer => !answer.trim()));
  }

  choose(option: number) {
    if (this.question.type === QuestionType.ONE) return this.answer(String(option));
    const others = this.chosen.filter(chosen => chosen !== option);
    const chosen = others.length < this.chosen.length ? others : [...others, option];
    this.answer(chosen.toSorted((a, b) => a - b).join(','));
  }

  answer(content: string) {
    this.answers[this.place] = content;
    this.unsent.add(this.place);
    clearTimeout(this.timer);
    // An answer that can't be sent now goes with the next one, or with the whole paper.
    this.timer = setTimeout(() => void this.send().catch(() => {}), PAUSE);
  }

  /** Fails where something hasn't arrived: the paper stays open then. */
  async handIn() {
    clearTimeout(this.timer);
    await this.send();
    const {id: answerSheetId, place} = this;
    const last = {answerSheetId, questionNum: place + 1, content: this.answers[place], isSubmit: true};
    await ask('examAction', 'saveAnswer', last, {busy: true});
  }

  /** One answer after another, or an older one could arrive last. */
  send() {
    this.sending ??= this.sendAll().finally(() => (this.sending = undefined));
    return this.sending;
  }

  private async sendAll() {
    for (const place of this.unsent) {
      this.unsent.delete(place);
      try {
        const content = this.answers[place];
        await ask('examAction', 'saveAnswer', {answerSheetId: this.id, questionNum: place + 1, content});
      } catch (failure) {
        this.unsent.add(place);
        throw failure;
      }
    }
  }
}
