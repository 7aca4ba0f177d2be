/*
 * Calls the component as a plain function, which works because it uses no hooks, and puts requests
 * to the handler in the props of the element it returns.
 */
import {expect, test, vi} from 'vitest';
import {WebView} from './webView.tsx';

vi.mock('react-native-webview', () => ({WebView: () => null}));

test('the app is asked where a page may go on to, but not what stands in it, and other apps get their own links', () => {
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
  const opened: string[] = [];
  vi.stubGlobal('open', (url: string) => opened.push(url));
  const requests = [
    {url: 'https://frame', isTopFrame: false},
    {url: 'https://iOS', isTopFrame: true},
    {url: 'https://Android'},
    {url: 'tel:10086'},
  ];
  // A frame loads unasked. Without `isTopFrame` the request counts as the page itself, so
  // `mayLoad` decides. `tel:` goes to `open` and never loads here.
  expect(requests.map(props.onShouldStartLoadWithRequest)).toEqual([true, false, false, false]);
  expect(asked).toEqual(['https://iOS', 'https://Android']);
  expect(opened).toEqual(['tel:10086']);
});
