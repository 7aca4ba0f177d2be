import {useState} from 'react';
import {questions} from './asking.ts';

/**
 * Whether the promise that an action has returned is still open. Meanwhile a second press starts nothing. It works unless it waits
 * for the user.
 */
export function useRunning(action: (() => unknown) | undefined) {
  const [before, setBefore] = useState<number>();
  const run = async () => {
    const asked = questions();
    const result = action?.();
    if (!(result instanceof Promise)) return;
    setBefore(asked);
    // The action itself tells of its failure.
    await result.catch(() => {}).finally(() => setBefore(undefined));
  };
  const running = before !== undefined;
  return {running, working: running && questions() <= before, run};
}
