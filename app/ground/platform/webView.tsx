import {StyleSheet} from 'react-native';
import {WebView as NativeWebView} from 'react-native-webview';
import {openLink} from './links';
import type {WebViewProps} from './webPage.ts';

/** Another site's page. It shares the app's cookies. */
export function WebView({source, agentName, title, mayLoad, onProgress, onEnd, onFail, onMessage}: WebViewProps) {
  // Android asks only for the page itself, and then names no frame.
  const mayStart = ({url, isTopFrame}: {url: string; isTopFrame?: boolean}) => {
    if (/^(https?|about):/i.test(url)) return isTopFrame === false || mayLoad(url);
    // A phone number, a payment in another app.
    openLink(url).catch(() => {});
    return false;
  };
  return (
    <NativeWebView
      source={source}
      aria-label={title}
      style={styles.page}
      applicationNameForUserAgent={agentName}
      sharedCookiesEnabled
      thirdPartyCookiesEnabled
      allowsInlineMediaPlayback
      setSupportMultipleWindows={false}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={mayStart}
      onLoadProgress={event => onProgress(event.nativeEvent.progress)}
      onLoadEnd={onEnd}
      onError={onFail}
      onMessage={onMessage}
    />
  );
}

const styles = StyleSheet.create({page: {flex: 1}});
