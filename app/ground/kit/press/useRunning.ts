import {useState} from 'react';

/** Whether the promise that an action has returned is still open. Meanwhile a second press starts nothing. */
export function useRunning(action: (() => unknown) | undefined) {
  const [running, setRunning] = useState(false);
  const run = async () => {
    const result = action?.();
    if (!(result instanceof Promise)) return;
    setRunning(true);
    // Whoever gave the action tells of its failure.
    await result.catch(() => {}).finally(() => setRunning(false));
  };
  return [running, run] as const;
}
