import {useEffect, useEffectEvent, useRef} from 'react';
import type {WebViewProps} from './webPage.ts';

/**
 * As on a phone, a page can't put itself in the place of the app. Pages of ours could leave the sandbox, of which browsers warn,
 * but it holds the strangers to whom they lead.
 */
const SANDBOX = 'allow-scripts allow-same-origin allow-forms allow-popups allow-downloads allow-modals';

/**
 * Another site's page inside the app's own. A browser sends no headers of ours with it and doesn't tell where it moves; its
 * messages come to the window, each with the origin that it is from.
 */
export function WebView({source, title, onProgress, onEnd, onFail, onMessage}: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const receive = useEffectEvent(({source: sender, data, origin}: MessageEvent) => {
    if (sender === frame.current?.contentWindow && typeof data === 'string')
      onMessage({nativeEvent: {data, url: origin}});
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  const loaded = () => {
    onProgress(1);
    onEnd();
    // If a browser reaches nothing it draws a page of its own, as closed to us as a stranger's. But we can ask our own server.
    const isOurs = source.uri.startsWith(`${location.origin}/`);
    if (isOurs && !frame.current?.contentDocument)
      fetch(source.uri, {method: 'HEAD', redirect: 'manual'}).catch(onFail);
  };
  return (
    <iframe
      ref={frame}
      src={source.uri}
      title={title}
      sandbox={SANDBOX}
      referrerPolicy="no-referrer"
      style={{flex: 1, width: '100%', border: 0}}
      onLoad={loaded}
    />
  );
}
