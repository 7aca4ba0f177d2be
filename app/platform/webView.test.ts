/*
 * Calls the phone's web view as a plain function and tries the load handler in the props of the
 * element it returns.
 */
import {expect, test, vi} from 'vitest';
import {WebView} from './webView.tsx';

vi.mock('react-native-webview', () => ({WebView: () => null}));

test('the app is asked wherever a page goes on to, and not for what stands inside the page', () => {
  const asked: string[] = [];
  const ignore = () => {};
  const {props} = WebView({
    source: {uri: 'http://own.example/', headers: {}},
    title: '',
    agentName: '',
    mayLoad(url) {
      asked.push(url);
      return false;
    },
    onProgress: ignore,
    onEnd: ignore,
    onFail: ignore,
    onMessage: ignore,
  });
  // As iOS asks, for a frame and for the page, and as Android does.
  const requests = [{url: 'frame', isTopFrame: false}, {url: 'iOS', isTopFrame: true}, {url: 'Android'}];
  // `mayLoad` refuses everything here, so the one `true` comes from the frame, which never reaches
  // it. Android's missing `isTopFrame` isn't `false`, so it is asked.
  expect(requests.map(props.onShouldStartLoadWithRequest)).toEqual([true, false, false]);
  expect(asked).toEqual(['iOS', 'Android']);
});
