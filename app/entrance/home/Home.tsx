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

/** The first tab as far as it goes without the rest. */
export type First = {
  Form: ComponentType;
  /** Whoever is in the middle of something would be disturbed by another page, even by one that looks the same. */
  isInUse(): boolean;
  /** Hears each touch. */
  onTouch(listener: () => void): void;
};

type Props = {
  load(): Promise<Pages>;
  /** Stands on the first tab until then. */
  loadFirst?(): Promise<First>;
};

/** Milliseconds in which the click of a finger comes after it was lifted, also on a busy phone. */
const CLICK_DELAY = 300;

/** The tabs stand and react at once. The pages take their place as soon as their code has come, which is many times as much. */
export function Home({load, loadFirst}: Props) {
  const [chosen, setTab] = useState(openedTab);
  const [held, setHeld] = useState(false);
  const {Pages, failed, retry} = usePages(load);
  const first = useFirst(loadFirst, Boolean(Pages));
  // The service's settings, which come before the pages, may have taken the chosen tab away.
  const tabs = shownTabs();
  const tab = tabs.find(name => name === chosen) ?? tabs[0];
  const isFirst = first && tab === tabs[0];
  // The pages bring a tab bar of their own. They wait while a finger is down, or its press would be lost.
  if (Pages && !held && !isFirst) return <Pages firstTab={tab} />;
  return (
    <View style={styles.fill}>
      {isFirst ? (
        <first.Form />
      ) : failed ? (
        <View style={styles.failed}>
          <FailedState text="页面没有打开，请检查网络" onPress={retry} />
        </View>
      ) : (
        <PageLoading />
      )}
      <TabBar
        selected={tab}
        onSelect={name => {
          setTab(name);
          setHeld(false);
        }}
        onHold={now => (now ? setHeld(true) : setTimeout(() => setHeld(false), CLICK_DELAY))}
      />
    </View>
  );
}

/** In the browser a reload finds the tab that was open. */
const openedTab = () =>
  ownAddresses()
    .map(address => shownTabs().find(name => address.includes(`?name=${encodeURIComponent(name)}&`)))
    .find(Boolean);

/** The pages take its place at the first quiet moment, or as soon as one is to open. */
function useFirst(load: Props['loadFirst'], isReplaced: boolean) {
  const [first, setFirst] = useState<First>();
  useEffect(() => {
    load?.().then(
      form => {
        setFirst(form);
        onPagesWanted(() => setFirst(undefined));
      },
      () => {},
    );
  }, [load]);
  useEffect(() => {
    if (!first || !isReplaced) return;
    // Slow phones draw the pages for a second. Whoever begins something meanwhile keeps the form, too.
    const leave = () => (first.isInUse() ? setFirst(first) : startTransition(() => setFirst(undefined)));
    first.onTouch(leave);
    leave();
    const timer = setInterval(leave, 100);
    return () => clearInterval(timer);
  }, [first, isReplaced]);
  return first;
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
