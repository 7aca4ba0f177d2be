import {useEffect, useRef} from 'react';

/**
 * For presses that open something once an answer has come. Each press gets a function that tells whether it still counts: on a
 * slow connection people press again, or have left for another page.
 */
export function usePress() {
  const latest = useRef<object>(null);
  useEffect(() => () => void (latest.current = null), []);
  return () => {
    const press = {};
    latest.current = press;
    return () => latest.current === press;
  };
}
