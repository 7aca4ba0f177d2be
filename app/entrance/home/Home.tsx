import {type ComponentType, startTransition, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {PageLoading} from '../../ground/kit/frame/PageLoading.tsx';
import {FailedState} from '../../ground/kit/States.tsx';
import {ownAddresses} from '../../ground/platform/links';
import {shownTabs, TabBar} from './TabBar.tsx';

/** The navigator with everything around it. */
export type Pages = ComponentType<{firstTab: string}>;

/** The tabs stand and react at once. The pages take their place as soon as their code has come, which is many times as much. */
export function Home({load}: {load(): Promise<Pages>}) {
  const [chosen, setTab] = useState(openedTab);
  const [held, setHeld] = useState(false);
  const {Pages, failed, retry} = usePages(load);
  // The service's settings, which come before the pages, may have taken the chosen tab away.
  const tabs = shownTabs();
  const tab = tabs.find(name => name === chosen) ?? tabs[0];
  // A press that has begun ends on the tab bar that it began on.
  if (Pages && !held) return <Pages firstTab={tab} />;
  return (
    <View style={styles.fill}>
      {failed ? <FailedState text="页面没有打开，请检查网络" onPress={retry} /> : <PageLoading />}
      <TabBar
        selected={tab}
        onSelect={setTab}
        onHold={now => (now ? setHeld(true) : setTimeout(() => setHeld(false)))}
      />
    </View>
  );
}

/** In the browser a reload finds the tab that was open. */
const openedTab = () =>
  ownAddresses()
    .map(address => shownTabs().find(name => address.includes(`?name=${encodeURIComponent(name)}&`)))
    .find(Boolean);

function usePages(load: () => Promise<Pages>) {
  const [Pages, setPages] = useState<Pages>();
  const [attempt, setAttempt] = useState(1);
  const [failed, setFailed] = useState(0);
  useEffect(() => {
    load().then(
      loaded => startTransition(() => setPages(() => loaded)),
      error => {
        console.error('pages', error);
        setFailed(attempt);
      },
    );
  }, [load, attempt]);
  return {Pages, failed: failed === attempt, retry: () => setAttempt(attempt + 1)};
}

const styles = StyleSheet.create({fill: {flex: 1}});
