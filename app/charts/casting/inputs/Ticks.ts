import {Config} from '../Config.ts';
import {Log} from '../../../ground/shell/Log.ts';

export type CheckEntry = {
  selectId: number | string;
  name: string;
  checked: boolean;
  /** False marks the entry whose text the user gives. */
  defaultLabel?: boolean;
};

type Limits = {maxSelectNum?: number; maxPlaceholder?: string; customValue?: string; refValue?: boolean};

/** The ticks of a group of boxes. They stand in the owner's own entries, so that they outlive the group. */
export class Ticks {
  /** In the order in which they were ticked. */
  returnArray: CheckEntry[];

  constructor(datas: readonly CheckEntry[]) {
    this.returnArray = datas.filter(({checked}) => checked);
  }

  /** Answers whether the owner's own field is to be focused; nothing when there are enough ticks already. */
  toggle(entry: CheckEntry, {maxSelectNum, maxPlaceholder, customValue, refValue = false}: Limits = {}) {
    if (maxSelectNum && this.returnArray.length >= maxSelectNum && !entry.checked) {
      Log.warn(maxPlaceholder);
      return undefined;
    }
    entry.checked = !entry.checked;
    const isCustom = entry.defaultLabel === false;
    if (isCustom) entry.name = customValue ?? Config.checkBox.customValue;
    const others = this.returnArray.filter(({selectId}) => selectId !== entry.selectId);
    this.returnArray = entry.checked ? [...others, entry] : others;
    return refValue && isCustom && entry.checked;
  }
}

/** Rows of so many entries; the last one holds what remains. */
export const inRows = <Entry>(entries: readonly Entry[], columns: number) =>
  Array.from({length: Math.ceil(entries.length / columns)}, (_, row) =>
    entries.slice(row * columns, (row + 1) * columns),
  );
