import {useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react';
import type {EditorViewProps} from './webPage.ts';

/** A sandbox without an origin: nothing that gets into it has the login or anything else of the app's. */
export function EditorView({ref, document, title, onMessage}: EditorViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({post: message => frame.current?.contentWindow?.postMessage(message, '*')}));
  const receive = useEffectEvent(({source, data}: MessageEvent) => {
    if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);
  return (
    <iframe
      ref={frame}
      srcDoc={document}
      title={title}
      sandbox="allow-scripts"
      // A frame is never lower than 150 pixels by itself, and a keyboard may leave less.
      style={{flex: 1, minHeight: 0, width: '100%', border: 0}}
    />
  );
}
