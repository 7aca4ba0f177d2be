import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask, Refused, wordsOf} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {whenFound} from '../../ground/network/whenFound.ts';
import type {FilmControls} from '../../ground/platform/filmEvents.ts';

export type Lesson = {id: number; title: string; duration: number; position: number; isDone: boolean};
type Film = Reply<'course', 'playLesson'>;

/** How often the service hears where somebody is, in ms. */
const NOTED = 10_000;
/** A longer step was a jump, and nobody has watched it. */
const STEP = 2000;
/** A film that fails sooner than this after a new attempt won't come from trying again. */
const PATIENCE = 5000;

type Phase =
  /** Nobody has pressed anything yet. */
  | 'still'
  | 'playing'
  | 'paused'
  | 'ended'
  /** All of it that everybody may see. */
  | 'previewEnd'
  | 'failed';

/** One player with the lessons that it plays one after another. The service keeps how far the viewer is in each of them. */
export class VideoModal {
  lessons: Lesson[];
  /** The place of the lesson that plays. */
  at: number;
  phase: Phase = 'still';
  film: Film | undefined = undefined;
  /** Another number is another film for the view, also where the address is the same. */
  take = 0;
  /** The film before, whose last picture stands until this one has its own. */
  behind: {film: Film; take: number} | undefined = undefined;
  position = 0;
  buffered = 0;
  /** False while it waits for more of the film. */
  isRunning = false;
  /** The first picture of the lesson has come. */
  hasPicture = false;
  rate = 1;
  isFullScreen = false;
  /** Stays while the next film is on its way, so that nobody's phone turns for a moment. */
  isUpright = false;
  failure = '';
  /** A viewer who has just bought the course sees the short film first, and goes on behind it without noticing. */
  hasWhole: boolean;
  controls: FilmControls | undefined = undefined;
  private latest = 0;
  private played = 0;
  private notedAt = 0;
  private triedAt = 0;

  constructor(lessons: readonly Lesson[], {lessonId = 0, hasWhole = true} = {}) {
    this.lessons = [...lessons];
    this.hasWhole = hasWhole;
    this.at = Math.max(
      0,
      this.lessons.findIndex(({id}) => id === lessonId),
    );
    makeAutoObservable<this, 'latest' | 'played' | 'notedAt' | 'triedAt'>(this, {
      film: observableRef,
      behind: observableRef,
      controls: observableRef,
      latest: false,
      played: false,
      notedAt: false,
      triedAt: false,
    });
  }

  get lesson(): Lesson | undefined {
    return this.lessons[this.at];
  }

  get hasNext() {
    return this.at < this.lessons.length - 1;
  }

  /** In ms: of a preview no more than there is to see. */
  get length() {
    if (!this.film) return this.lesson?.duration ?? 0;
    return this.isPreview ? this.film.previewTime : this.film.duration;
  }

  /** Only a part is there for this viewer. */
  get isPreview() {
    return this.film?.isWhole === false && !this.film.isTheirs && !this.hasWhole;
  }

  /** Plays a lesson from where the viewer was, or from this place. */
  async play(at = this.at, from?: number) {
    const lesson = this.lessons[at];
    if (!lesson) return;
    this.note();
    const request = ++this.latest;
    if (at !== this.at) {
      // On a weak line the film of the lesson before would go on for long under the name of this one, and count for it.
      Object.assign(this, {film: undefined, behind: undefined, hasPicture: false, position: 0, buffered: 0});
    }
    this.at = at;
    this.phase = 'playing';
    this.isRunning = false;
    try {
      // Films tell fractions of a millisecond, and the service takes none.
      const film = await ask('course', 'playLesson', {lessonId: lesson.id, from: Math.round(from ?? -1)});
      if (request === this.latest) runInAction(() => this.show(film));
    } catch (failure) {
      if (request !== this.latest) return;
      runInAction(() => this.fail(wordsOf(failure)));
      // A phone may be connected to nothing, and never say that this is over.
      if (failure instanceof Refused && failure.isUnanswered) whenFound(() => this.goOn());
    }
  }

  private show(film: Film) {
    // If the preview was over and there is no more, the last picture stays.
    if (!film.isWhole && film.from >= film.previewTime) return void (this.phase = 'previewEnd');
    this.behind = this.film && this.hasPicture ? {film: this.film, take: this.take} : undefined;
    this.film = film;
    this.isUpright = film.height > film.width;
    this.take++;
    this.position = film.from;
    this.buffered = film.from;
    this.played = 0;
    this.notedAt = film.from;
  }

  next() {
    return this.hasNext ? this.play(this.at + 1) : undefined;
  }

  /** The same lesson from its beginning. */
  reload() {
    return this.play(this.at, 0);
  }

  pause() {
    if (this.phase !== 'playing') return;
    this.phase = 'paused';
    this.note();
  }

  /** The browser plays nothing that nobody has pressed. */
  refuse() {
    this.phase = 'still';
  }

  toggle() {
    const isHeld = this.film !== undefined && (this.phase === 'paused' || this.phase === 'still');
    if (this.phase === 'playing') this.pause();
    else if (!isHeld) void this.play();
    else if (this.position < this.length) this.phase = 'playing';
    else void this.reload();
  }

  /** The lesson has ended, and nothing else is wanted. */
  stay() {
    this.phase = 'paused';
  }

  seek(position: number) {
    const to = Math.max(0, Math.min(position, this.length - 500));
    const {film} = this;
    // It is still on its way, or has its beginning only.
    if (!film || (!film.isWhole && to >= film.previewTime)) return void this.play(this.at, to);
    this.position = to;
    this.notedAt = to;
    if (this.phase === 'ended' || this.phase === 'previewEnd') this.phase = 'playing';
    this.controls?.seek(to);
  }

  /** The course has been bought: it plays on from where it stopped. */
  open() {
    this.hasWhole = true;
    if (this.phase === 'previewEnd') void this.play(this.at, this.film?.previewTime ?? this.position);
    else if (this.phase === 'paused') this.phase = 'playing';
  }

  setRate(rate: number) {
    this.rate = rate;
  }

  setFullScreen(isFull: boolean) {
    this.isFullScreen = isFull;
  }

  setControls(controls: FilmControls | null) {
    this.controls = controls ?? undefined;
  }

  // What the film tells.

  onTime(position: number, buffered: number) {
    const step = position - this.position;
    if (step > 0 && step < STEP * this.rate) this.played += step / this.rate;
    this.position = position;
    this.buffered = buffered;
    if (Math.abs(position - this.notedAt) >= NOTED) this.note();
  }

  onRunning(isRunning: boolean) {
    this.isRunning = isRunning;
    if (!isRunning) return;
    this.hasPicture = true;
    this.behind = undefined;
  }

  async onEnd() {
    if (!this.film || this.phase !== 'playing') return;
    if (!this.film.isWhole) return this.play(this.at, this.film.previewTime);
    this.position = this.film.duration;
    this.phase = 'ended';
    this.note();
  }

  /** The address may have served its time, or the network has gone: the first is mended at once, the second when it is back. */
  onFail() {
    const isEarly = Date.now() - this.triedAt < PATIENCE;
    this.triedAt = Date.now();
    if (isEarly) this.fail();
    else void this.play(this.at, this.position);
  }

  private fail(reason = '视频没有打开，请检查网络') {
    this.phase = 'failed';
    this.failure = reason;
  }

  /** There is a network again: what had stopped for want of it plays on from where it was. */
  goOn() {
    const isStuck = this.phase === 'failed' || (this.phase === 'playing' && !this.isRunning);
    if (isStuck) void this.play(this.at, this.film ? this.position : undefined);
  }

  /** Nobody watches any more. */
  leave() {
    this.pause();
    if (this.phase === 'failed') this.phase = 'paused';
    this.latest++;
  }

  /** Tells the service where the viewer is. Nobody waits for that: the next time says it anew. */
  note() {
    const {lesson, film, position, played} = this;
    if (!lesson || !film || (position === 0 && played === 0)) return;
    this.notedAt = position;
    lesson.position = position;
    const at = Math.round(position);
    ask('course', 'notePosition', {lessonId: lesson.id, at, played: Math.round(played)}).then(
      ({isDone}) => runInAction(() => (lesson.isDone ||= isDone)),
      () => {},
    );
  }
}
