import {StyleSheet} from 'react-native';
import {WebView as NativeWebView} from 'react-native-webview';
import type {WebViewProps} from './webPage.ts';

/** Another site's page. It shares the app's cookies. */
export function WebView({source, agentName, title, mayLoad, onProgress, onEnd, onFail, onMessage}: WebViewProps) {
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
      // Android asks only for the page itself, and then names no frame.
      onShouldStartLoadWithRequest={({url, isTopFrame}) => isTopFrame === false || mayLoad(url)}
      onLoadProgress={event => onProgress(event.nativeEvent.progress)}
      onLoadEnd={onEnd}
      onError={onFail}
      onMessage={onMessage}
    />
  );
}

const styles = StyleSheet.create({page: {flex: 1}});
