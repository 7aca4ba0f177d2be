import {type ComponentType, startTransition, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {PageLoading} from '../../ground/kit/frame/PageLoading.tsx';
import {FailedState} from '../../ground/kit/States.tsx';
import {ownAddresses} from '../../ground/platform/links';
import {onPagesWanted} from '../../ground/shell/stack.ts';
import {colours} from '../../ground/skins/look.ts';
import {shownTabs, TabBar} from './TabBar.tsx';

/** The navigator with everything around it. */
export type Pages = ComponentType<{firstTab: string}>;

type Props = {
  load(): Promise<Pages>;
  /** Stands on the first tab until then, if the line is slow. */
  loadFirst?(): Promise<ComponentType>;
};

/** The tabs stand and react at once. The pages take their place as soon as their code has come, which is many times as much. */
export function Home({load, loadFirst}: Props) {
  const [chosen, setTab] = useState(openedTab);
  const [held, setHeld] = useState(false);
  const {Pages, failed, retry} = usePages(load);
  const {First, isUsed, use} = useFirst(loadFirst);
  // The service's settings, which come before the pages, may have taken the chosen tab away.
  const tabs = shownTabs();
  const tab = tabs.find(name => name === chosen) ?? tabs[0];
  const isFirst = First && tab === tabs[0];
  // A press that has begun ends on the tab bar that it began on, and nobody who writes is disturbed until they want to go on.
  if (Pages && !held && !(isFirst && isUsed)) return <Pages firstTab={tab} />;
  return (
    <View style={styles.fill}>
      {isFirst ? (
        <View style={styles.fill} onTouchStart={use} onPointerDown={use} onFocus={use}>
          <First />
        </View>
      ) : failed ? (
        <View style={styles.failed}>
          <FailedState text="页面没有打开，请检查网络" onPress={retry} />
        </View>
      ) : (
        <PageLoading />
      )}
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

/** Milliseconds after which the line counts as slow: on others the pages come before anybody could begin. */
const SLOW = 500;

/** It goes as soon as a page is to open. */
function useFirst(load: Props['loadFirst']) {
  const [First, setFirst] = useState<ComponentType>();
  const [isUsed, setUsed] = useState(false);
  useEffect(() => {
    const asked = Date.now();
    load?.().then(
      form => {
        if (Date.now() - asked < SLOW) return;
        setFirst(() => form);
        onPagesWanted(() => setFirst(undefined));
      },
      () => {},
    );
  }, [load]);
  return {First, isUsed, use: () => setUsed(true)};
}

/** Whether the address names neither a page nor another tab than the first. */
export function beginsAtHome() {
  const [, query] = (ownAddresses()[0] ?? '').split('?');
  return !query || query.startsWith(`name=${encodeURIComponent('排盘')}&`);
}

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

const styles = StyleSheet.create({
  fill: {flex: 1},
  // The sky behind the app is dark.
  failed: {flex: 1, backgroundColor: colours.ground},
});
