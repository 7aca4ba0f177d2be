import {makeAutoObservable} from 'mobx';

type Colours = readonly string[];

/**
 * The gradient behind every screen. A screen makes its colours current while it is shown. Entries belong to the screen that
 * made them: when one page replaces another, the new one comes before the old one leaves.
 */
class GradientStore {
  currentGradient: Colours = Array(4).fill('transparent');
  private entries: {owner: unknown; before: Colours}[] = [];

  constructor() {
    // Observed entries would hold copies of their owners, which no owner equals.
    makeAutoObservable<this, 'entries'>(this, {entries: false});
  }

  init(colours: Colours) {
    this.currentGradient = colours;
  }

  change(colours: Colours, owner: unknown = undefined) {
    this.entries.push({owner, before: this.currentGradient});
    this.currentGradient = colours;
  }

  /** Takes back this owner's latest change; without an owner the latest of all. */
  pre(owner: unknown = undefined) {
    const at =
      owner === undefined ? this.entries.length - 1 : this.entries.findLastIndex(entry => entry.owner === owner);
    if (at < 0) return;
    const [{before}] = this.entries.splice(at, 1);
    // If a newer entry lies above, only the colours change that will come back after it.
    if (at < this.entries.length) this.entries[at] = {...this.entries[at], before};
    else this.currentGradient = before;
  }
}

export const LinearGradientColor = new GradientStore();
