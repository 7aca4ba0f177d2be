import {useEffect, useRef, useState} from 'react';
import {drafts} from '../shell/drafts.ts';

const PAUSE = 400;

/**
 * A text that outlives its page, a restart and a failed sending: `const [text, setText, sent] = useDraft('reply', chartId)`. Call
 * `sent` once the service has taken it, and not before.
 */
export function useDraft(name: string, id: string | number) {
  const [text, setText] = useState('');
  const latest = useRef('');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** What was kept has been read, or written anew: before that an empty text says nothing about it. */
  const isKnown = useRef(false);

  useEffect(() => {
    let isGone = false;
    isKnown.current = false;
    void drafts.get<string>(name, id).then(draft => {
      if (isGone) return;
      isKnown.current = true;
      // Whoever writes already has forgotten it.
      if (!draft || latest.current) return;
      latest.current = draft;
      setText(draft);
    });
    return () => {
      isGone = true;
      clearTimeout(timer.current);
      if (isKnown.current) drafts.firmWind(name, latest.current, id);
    };
  }, [name, id]);

  const change = (next: string) => {
    isKnown.current = true;
    latest.current = next;
    setText(next);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => drafts.firmWind(name, next, id), PAUSE);
  };
  const sent = () => {
    change('');
    drafts.clear(name, id);
  };
  return [text, change, sent] as const;
}
