import {makeAutoObservable} from 'mobx';
import {get} from './storage.ts';

/** The user's font step: points added to every adaptive text. */
class FontStep {
  fontS = 0;

  constructor() {
    makeAutoObservable(this);
  }

  /** The settings keep {name, size, index} of the chosen step. */
  async initSystemFontSize() {
    const stored = await get<{size: number}>('fontScale', 'fontSize').catch(() => undefined);
    // The largest step was so small once that nobody saw it.
    if (stored) this.setFontS(stored.size === 0.6 ? 3 : stored.size);
  }

  setFontS(step: number) {
    this.fontS = step;
  }
}

export const FontSizeStore = new FontStep();
