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
  /** Runs while there is something that hasn't been kept. */
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    let isGone = false;
    void drafts.get<string>(name, id).then(draft => {
      // Whoever writes already has forgotten it.
      if (isGone || !draft || latest.current) return;
      latest.current = draft;
      setText(draft);
    });
    return () => {
      isGone = true;
      if (timer.current === undefined) return;
      clearTimeout(timer.current);
      timer.current = undefined;
      drafts.firmWind(name, latest.current, id);
    };
  }, [name, id]);

  const change = (next: string) => {
    latest.current = next;
    setText(next);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      timer.current = undefined;
      drafts.firmWind(name, next, id);
    }, PAUSE);
  };
  const sent = () => {
    change('');
    drafts.clear(name, id);
  };
  return [text, change, sent] as const;
}
