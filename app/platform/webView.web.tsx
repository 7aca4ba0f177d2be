import {useEffect, useRef} from 'react';
import type {WebViewProps} from './webPage.ts';

/** As on a phone, a page can't put itself in the place of the app. On the app's own origin a sandbox would hold nothing. */
const STRANGER = 'allow-scripts allow-same-origin allow-forms allow-popups allow-downloads allow-modals';

/**
 * Another site's page inside the app's own. A browser sends no headers of ours with it and doesn't tell where it moves; its
 * messages come to the window, each with the origin that it is from.
 */
export function WebView({source, title, onProgress, onEnd, onMessage}: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const listener = useRef(onMessage);
  useEffect(() => void (listener.current = onMessage), [onMessage]);

  useEffect(() => {
    const receive = ({source: sender, data, origin}: MessageEvent) => {
      if (sender !== frame.current?.contentWindow || typeof data !== 'string') return;
      listener.current({nativeEvent: {data, url: origin}});
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, []);

  const loaded = () => {
    onProgress(1);
    onEnd();
  };
  return (
    <iframe
      ref={frame}
      src={source.uri}
      title={title}
      sandbox={source.uri.startsWith(`${location.origin}/`) ? undefined : STRANGER}
      referrerPolicy="no-referrer"
      style={{flex: 1, width: '100%', border: 0, background: '#FFFFFF'}}
      onLoad={loaded}
    />
  );
}
