import {useEffect, useRef, useState} from 'react';
import {Draft} from '../shell/drafts.ts';

/**
 * A text that outlives its page, a restart and a failed sending: `const [text, setText, sent] = useDraft('reply', chartId)`. Call
 * `sent` once the service has taken it, and not before.
 */
export function useDraft(name: string, id: string | number) {
  const [text, setText] = useState('');
  const latest = useRef('');
  const draft = useRef<Draft<string>>(undefined);
  const show = (next: string) => {
    latest.current = next;
    setText(next);
  };

  useEffect(() => {
    // A user who writes already has forgotten what was kept.
    const own = new Draft<string>(name, id, kept => latest.current || show(kept));
    draft.current = own;
    return () => own.close();
  }, [name, id]);

  const change = (next: string) => {
    show(next);
    draft.current?.write(next);
  };
  const sent = () => {
    show('');
    draft.current?.sent();
  };
  return [text, change, sent] as const;
}
