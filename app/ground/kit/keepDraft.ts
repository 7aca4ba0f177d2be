import {reaction, runInAction, toJS} from 'mobx';
import {Draft} from '../shell/drafts.ts';

type Kept<T> = {
  /** The text that is to outlive the page and a restart; nothing if nothing has been written. */
  read(): T | undefined;
  /** Takes what was kept earlier. It may come after the first sign of somebody who writes already. */
  restore(kept: T): void;
};

/** Like `useDraft`, for a store that holds more than one text. Returns how to forget it, once the service has taken it. */
export function keepDraft<T>(name: string, id: string | number, {read, restore}: Kept<T>) {
  const draft = new Draft<T>(name, id, kept => runInAction(() => restore(kept)));
  const stop = reaction(
    () => toJS(read()),
    written => written !== undefined && draft.write(written),
  );
  return () => {
    stop();
    draft.sent();
  };
}
