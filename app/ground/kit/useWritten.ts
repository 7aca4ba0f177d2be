import {useEffect, useState} from 'react';

/** Longer than between two letters, shorter than anybody waits. */
const PAUSE = 250;

/** The words in a field as soon as somebody pauses, for a search that goes on while they write. */
export function useWritten(text: string) {
  const [written, setWritten] = useState('');
  useEffect(() => {
    const now = text.trim();
    const timer = setTimeout(() => setWritten(now), now ? PAUSE : 0);
    return () => clearTimeout(timer);
  }, [text]);
  return written;
}
