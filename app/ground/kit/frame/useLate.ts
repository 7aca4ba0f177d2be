import {useEffect, useState} from 'react';

/** Nobody likes to look at a waiting sign for longer without a word. */
const LONG = 8000;

/** Whether the calling view has been shown for this many milliseconds. */
export function useLate(patience = LONG) {
  const [late, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), patience);
    return () => clearTimeout(timer);
  }, [patience]);
  return late;
}

export const STILL_WAITING = '还在加载，可能是网络较慢';
