/*
 * Shows a web page under a title bar, with states for loading, failure and a missing address. The
 * web view reports its events to a `WebPageStore`, and this observer draws again when the store
 * changes. On failure the web view is taken away, so a retry mounts a new one.
 */
import {NavigationRouteContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useState} from 'react';
import {Animated, Easing, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {move} from '../../ground/kit/move.ts';
import {EmptyState, FailedState, LoadingState} from '../../ground/kit/States.tsx';
import {Title, TitleButton} from '../../ground/kit/Title.tsx';
import {WebView} from '../../ground/platform/webView';
import {Config} from '../../ground/shell/Config.ts';
import {router} from '../../ground/shell/router.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours} from '../../ground/skins/look.ts';
import {onMessage} from './onMessage.ts';
import type {WebPageData} from './pageAddress.ts';
import {WebPageStore} from './WebPageStore.ts';

/** A web page inside the app, as a page of its own or, with `pageData`, inside an overlay. */
export const WebViewPage = observer(function WebViewPage({pageData}: {pageData?: WebPageData}) {
  // Read from the context because `useRoute` throws outside a screen, and inside an overlay there
  // may be no route.
  const route = useContext(NavigationRouteContext);
  // One store for as long as the component is mounted; `pageData` that changes later has no
  // effect. The prop goes before the route's parameters.
  const [page] = useState(() => new WebPageStore(pageData ?? (route?.params as {pageData?: WebPageData})?.pageData));
  const {data, source, state} = page;
  // A `goBack` of the page's own comes first, so an overlay can close itself without moving the
  // router.
  const closePage = () => (data.goBack ? data.goBack() : router.goBack());

  return (
    <View style={styles.page}>
      {/* A page that has not come brings no way back. */}
      <Head {...data} hideTitle={data.hideTitle && state !== 'failed'} closePage={closePage} />
      <View style={styles.page}>
        {state !== 'failed' && (
          <WebView
            source={source}
            title={data.title ?? ''}
            agentName={`bundle-web-${Config.appName}`}
            mayLoad={url => page.mayLoad(url)}
            onProgress={part => page.setProgress(part)}
            onEnd={() => page.end()}
            onFail={() => page.fail()}
            onMessage={message => onMessage(message, closePage)}
          />
        )}
        {state === 'loading' && (
          <View style={styles.cover}>
            <LoadingState />
          </View>
        )}
        {state === 'failed' &&
          (source.uri ? (
            <FailedState text="页面没有打开，请检查网络" onPress={() => page.retry()} />
          ) : (
            <EmptyState text="没有找到这个页面" action="返回" onPress={closePage} />
          ))}
        {state === 'shown' && page.progress < 1 && <LoadingBar />}
      </View>
    </View>
  );
});

function Head({hideTitle, isFromStackPage, title, rightFunction, closePage}: WebPageData & {closePage(): void}) {
  const {top} = useSafeAreaInsets();
  // Even without a title the page keeps clear of the status bar, except where `isFromStackPage`
  // asks for no space.
  if (hideTitle) return <View style={{height: isFromStackPage ? 0 : top}} />;
  const {textValue, callBack} = rightFunction ?? {};
  // Only undefined leaves the button out; an empty text would still make one.
  const right = textValue !== undefined && <TitleButton onPress={callBack}>{textValue}</TitleButton>;
  return <Title text={title} onBack={closePage} right={right} />;
}

/** Shown while a later page loads. Nobody knows how long that takes: the bar promises three seconds. */
function LoadingBar() {
  const {width} = useScreen();
  const [shift] = useState(() => new Animated.Value(0));
  // Runs once for each mounting. The bar disappears at progress 1, so the next load starts it from
  // the left again.
  useEffect(() => {
    const animation = move(shift, 1, {duration: 3000, easing: Easing.linear});
    return () => animation.stop();
  }, [shift]);
  // The bar is as wide as the screen and slides in from the left: at a width of 400, half the time
  // puts it at -200, which shows half of it.
  const translateX = shift.interpolate({inputRange: [0, 1], outputRange: [-width, 0]});
  return <Animated.View style={[styles.bar, {backgroundColor: colours.accent, transform: [{translateX}]}]} />;
}

/**
 * `cover` hides the web view during the first load while leaving it mounted, since it has to go on
 * loading underneath.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: colours.card},
  cover: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, backgroundColor: colours.card},
  bar: {position: 'absolute', top: 0, left: 0, right: 0, height: 2},
});
