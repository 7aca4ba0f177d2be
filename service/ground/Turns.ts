import {Refusal} from './refusal.ts';

export class TooBusy extends Refusal {
  constructor() {
    super('现在太忙，请过几分钟再试');
  }
}

/**
 * Lets a few pieces of work go on at a time. Each user has one of them at most, and then it is somebody else's turn: whoever brings
 * forty holds up nobody but themselves.
 */
export class Turns<Whose = number> {
  private readonly most: number;
  private readonly patience: number;
  private readonly atWork = new Set<Whose>();
  /** In the order of their turns. */
  private readonly waiting = new Map<Whose, (() => void)[]>();

  /** Who has waited for more than `patience` milliseconds is told so. */
  constructor(most: number, patience = Infinity) {
    this.most = most;
    this.patience = patience;
  }

  async take<Result>(whose: Whose, work: () => Promise<Result>) {
    if (this.atWork.has(whose) || this.atWork.size >= this.most) await this.turnOf(whose);
    else this.atWork.add(whose);
    try {
      return await work();
    } finally {
      this.atWork.delete(whose);
      this.callNext();
    }
  }

  private turnOf(whose: Whose) {
    return new Promise<void>((resolve, reject) => {
      const begin = () => {
        clearTimeout(timer);
        resolve();
      };
      const giveUp = () => {
        const left = this.waiting.get(whose)!.filter(each => each !== begin);
        if (left.length) this.waiting.set(whose, left);
        else this.waiting.delete(whose);
        reject(new TooBusy());
      };
      const timer = this.patience < Infinity ? setTimeout(giveUp, this.patience).unref() : undefined;
      this.waiting.set(whose, [...(this.waiting.get(whose) ?? []), begin]);
    });
  }

  private callNext() {
    const next = [...this.waiting].find(([whose]) => !this.atWork.has(whose));
    if (!next) return;
    const [whose, [begin, ...others]] = next;
    this.waiting.delete(whose);
    if (others.length) this.waiting.set(whose, others);
    this.atWork.add(whose);
    begin();
  }
}
