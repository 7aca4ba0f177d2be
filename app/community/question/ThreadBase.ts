import type {PaiPanPage} from '../../charts/paipan/index.ts';
import type {MasterReply, QuestionChart} from './records.ts';
import type {ReplyPageStore} from './ReplyPageStore.ts';
import type {Reveal} from './Reveal.ts';

/** All that is said about a chart, as the service tells it. */
export type Told = QuestionChart & Required<Pick<QuestionChart, 'paipanReplys' | 'loginPaipanReplys' | 'masterReps'>>;

/** The part of a thread that its list and its pen know. */
export type ThreadBase = {
  readonly chart: PaiPanPage['paipan'] & {paipanReplys?: readonly MasterReply[]};
  readonly data: QuestionChart | undefined;
  readonly isUnLocked: boolean;
  readonly store: ReplyPageStore;
  readonly reveal: Reveal;
  leadToHead(): void;
  takeAll(all: Told): void;
  everywhere(change: (thread: ThreadBase) => void): void;
};
