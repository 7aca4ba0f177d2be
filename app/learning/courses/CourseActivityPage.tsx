/*
 * Shows a campaign in a web view, at an address worked out from the page data. Without an address
 * it offers the way to the gallery, and after a failed load a way to try again. The web page
 * itself can lead to the gallery by a message.
 */
import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState, FailedState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WebView} from '../../ground/platform/webView';
import type {WebMessage} from '../../ground/platform/webPage.ts';
import {activityAddress} from './activityAddress.ts';
import {toCourseHome} from './toCourseHome.ts';

/** A campaign of the courses: a web page that can lead to the gallery. */
export function CourseActivityPage() {
  const {advertStatistic, pageData} = usePageData<'courseActivity'>();
  const [uri] = useState(() => activityAddress(pageData));
  // Setting it back to false mounts a new web view, which loads the address afresh.
  const [hasFailed, fail] = useState(false);
  return (
    <Page title={advertStatistic?.advName ?? ''} name="课程活动页" scrolls={false}>
      {!uri ? (
        <EmptyState text="没有找到这个活动" action="看看课程" onPress={toCourseHome} />
      ) : hasFailed ? (
        <FailedState text="活动没有打开，请检查网络" onPress={() => fail(false)} />
      ) : (
        <WebView
          source={{uri, headers: {}}}
          title={advertStatistic?.advName ?? ''}
          agentName=""
          mayLoad={() => true}
          onProgress={() => {}}
          onEnd={() => {}}
          onFail={() => fail(true)}
          onMessage={onMessage}
        />
      )}
    </Page>
  );
}

/**
 * Messages are JSON with an `action`. Text that doesn't parse ends in the catch, and a bare `null`
 * is passed over by the optional chaining.
 */
function onMessage({nativeEvent: {data}}: WebMessage) {
  try {
    if (JSON.parse(data)?.action === 'contribution') toCourseHome();
  } catch {
    // No message of ours.
  }
}
