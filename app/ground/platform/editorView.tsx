/*
 * Shows an HTML string in a native web view: `post` on the ref sends messages in, and `onMessage`
 * gets the strings that the page sends back.
 */
import {useImperativeHandle, useRef} from 'react';
import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';
import type {EditorViewProps} from './webPage.ts';

/** A page of our own making that talks with the app and reaches nothing else. */
export function EditorView({ref, document, title, onMessage}: EditorViewProps) {
  const view = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => ({
    // As JSON the message is a literal within the script, so its quotes can't end it early. The
    // closing `true` gives the injected script a plain result.
    post: message => view.current?.injectJavaScript(`window.postMessage(${JSON.stringify(message)}, '*'); true;`),
  }));
  return (
    <WebView
      ref={view}
      source={{html: document}}
      aria-label={title}
      style={styles.page}
      originWhitelist={['about:blank']}
      keyboardDisplayRequiresUserAction={false}
      hideKeyboardAccessoryView
      onShouldStartLoadWithRequest={({url}) => url.startsWith('about:')}
      onMessage={({nativeEvent}) => onMessage(nativeEvent.data)}
    />
  );
}

const styles = StyleSheet.create({page: {flex: 1}});
