import {makeAutoObservable, runInAction} from 'mobx';
import {ask, type Refused} from '../../ground/network/ask.ts';
import type {Params, Reply} from '../../ground/network/contract.ts';
import {whenFound} from '../../ground/network/whenFound.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Toast} from '../../ground/shell/Toast.ts';

type Paper = Reply<'examAction', 'getExamPaper'>;
/** `left` says how many milliseconds the clock still had: what another phone was told later counts for more. */
type Given = {content: string; left: number};
type Kept = {paper: Paper; until: number; unsent: Record<number, Given>};

/** By the numbers of the wire. */
export const QuestionType = {ONE: 1, SEVERAL: 2, WRITTEN: 3} as const;

const DRAFT = 'exam';
const PAUSE = 800;
const MINUTE = 60_000;
/** The service takes nothing more for this paper. */
const CLOSED = 410;

/** The papers that this run of the app has opened: each has one place that sends its answers. */
const sheets = new Map<number, ExamSheet>();

const restored = ({paper, until, unsent}: Kept) =>
  sheets.get(paper.answerSheetId) ?? new ExamSheet(paper, until, unsent);

/** The paper, with what this phone has yet to send. Without a network it goes on as it was left, since its clock does, too. */
export async function openSheet(examPaperId: number) {
  const all = (await drafts.all<Kept>(DRAFT)).map(({value}) => value);
  try {
    const paper = await ask('examAction', 'getExamPaper', {examPaperId}, {now: true});
    const known = sheets.get(paper.answerSheetId) ?? all.find(each => each.paper.answerSheetId === paper.answerSheetId);
    return new ExamSheet(paper, Date.now() + paper.examPaper.countDown * MINUTE, known?.unsent);
  } catch (failure) {
    const own = all.find(({paper, until}) => paper.examPaper.examId === examPaperId && until > Date.now());
    if (own && (failure as Refused).isUnanswered) return restored(own);
    throw failure;
  }
}

/** Sends what the service has yet to hear of all papers, also of those that were open when the app ended. */
export async function sendKeptAnswers() {
  for (const {value} of await drafts.all<Kept>(DRAFT)) await restored(value).sendLater();
}

/** A paper that is being answered. The phone keeps each answer as it is given, until the service has it. */
export class ExamSheet {
  readonly paper: Paper['examPaper'];
  /** The phone's clock may be wrong, or be set meanwhile: only what is left counts. */
  until: number;
  answers: string[];
  /** The place of the question that is shown. */
  place: number;
  /** Handed in on another phone, or too late. */
  isLost = false;
  readonly unsent: Record<number, Given>;
  private readonly reply: Paper;
  private readonly owner = currentLogin.owner();
  private sending: Promise<void> | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(reply: Paper, until: number, unsent: Record<number, Given> = {}) {
    const {examPaper, answers, lefts, answerSheetId} = reply;
    this.reply = reply;
    this.paper = examPaper;
    this.until = until;
    const isLatest = (place: number, {left}: Given) => left < (lefts[place] ?? Infinity);
    this.unsent = Object.fromEntries(Object.entries(unsent).filter(([place, given]) => isLatest(Number(place), given)));
    this.answers = answers.map((answer, place) => this.unsent[place]?.content ?? answer);
    this.place = Math.max(0, this.answers.indexOf(''));
    makeAutoObservable<this, 'reply' | 'owner' | 'sending' | 'timer'>(this, {
      paper: false,
      unsent: false,
      reply: false,
      owner: false,
      sending: false,
      timer: false,
    });
    sheets.set(answerSheetId, this);
    this.keep();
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
    this.unsent[this.place] = {content, left: Math.max(0, this.until - Date.now())};
    this.keep();
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.sendLater(), PAUSE);
  }

  /**
   * Fails where something hasn't arrived: the paper stays open then. It also does, and the answer is false, where the time is over only
   * on this phone.
   */
  async handIn({isOver = false, busy = true} = {}) {
    clearTimeout(this.timer);
    await this.send();
    const {remaining} = await this.bring({isSubmit: true, isOver}, busy);
    if (remaining) {
      runInAction(() => (this.until = Date.now() + remaining));
      this.keep();
      return false;
    }
    this.close();
    return true;
  }

  /** Now, or as soon as there is a network. A paper whose time is over is handed in with that. */
  async sendLater() {
    if ((await currentLogin.owner()) !== (await this.owner)) return;
    try {
      await (this.until > Date.now() ? this.send() : this.handIn({isOver: true, busy: false}));
    } catch (failure) {
      if ((failure as Refused).isUnanswered) whenFound(sendKeptAnswers);
    }
  }

  private async bring(given: Omit<Params<'examAction', 'saveAnswer'>, 'answerSheetId'>, busy = false) {
    const {answerSheetId} = this.reply;
    try {
      return await ask('examAction', 'saveAnswer', {answerSheetId, ...given}, {busy});
    } catch (failure) {
      if ((failure as Refused).code === CLOSED) {
        if (Object.keys(this.unsent).length) Toast.show('已经交卷，这台手机上没有送到的答案不再算数');
        runInAction(() => (this.isLost = true));
        this.close();
      }
      throw failure;
    }
  }

  /** One answer after another. */
  send() {
    this.sending ??= this.sendAll().finally(() => (this.sending = undefined));
    return this.sending;
  }

  private async sendAll() {
    const {unsent, reply} = this;
    for (let next; (next = Object.entries(unsent)[0]); ) {
      const [place, given] = [Number(next[0]), next[1]];
      await this.bring({questionNum: place + 1, ...given});
      reply.answers[place] = given.content;
      reply.lefts[place] = given.left;
      // It may have changed meanwhile.
      if (unsent[place] === given) delete unsent[place];
      this.keep();
    }
  }

  private keep() {
    const {reply: paper, until, unsent} = this;
    // It may have been opened anew, or closed, while an answer was on its way.
    if (sheets.get(paper.answerSheetId) !== this) return;
    drafts.save(DRAFT, {paper, until, unsent} satisfies Kept, paper.answerSheetId);
  }

  private close() {
    const {answerSheetId} = this.reply;
    sheets.delete(answerSheetId);
    drafts.clear(DRAFT, answerSheetId);
    emitter.emit('answerSheetDone');
  }
}
