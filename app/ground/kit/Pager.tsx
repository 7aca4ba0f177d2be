import {
  Children,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {Animated, type LayoutChangeEvent, ScrollView, StyleSheet, View} from 'react-native';
import {getScreenWidth} from '../shell/screen.ts';
import {isStill, nativeDriver} from './move.ts';
import {Reachable} from './overlays/Reachable.tsx';
import {WaitingRows} from './Waiting.tsx';
import {Meanwhile} from './Meanwhile.tsx';

/** What a tab bar gets from its pager. */
export type TabBarControls = {
  tabs: readonly string[];
  activeTab: number;
  goToPage(index: number): void;
  /** The position in pages: 0.5 halfway between the first two. */
  scrollValue: Animated.AnimatedNode;
};

export type PagerRef = {goToPage(index: number): void};

type PagerProps = {
  ref?: Ref<PagerRef>;
  /** The labels of the pages, in their order. */
  tabs: readonly string[];
  /** Draws the bar above the pages: `controls => <TabBar {...controls} />`. */
  bar(controls: TabBarControls): ReactNode;
  initialPage?: number;
  onChangeTab?(index: number): void;
  /** One view a label. A page is drawn when it first comes into sight, and then stays. */
  children: ReactNode;
};

/** Events of a scroll that has ended stop coming; browsers don't say more. */
const SILENCE = 120;

/** Pages side by side that follow the finger, below a bar that shows where one is. */
export function Pager({ref, tabs, bar, initialPage = 0, onChangeTab, children}: PagerProps) {
  const [activeTab, setActiveTab] = useState(initialPage);
  const [width, setWidth] = useState(0);
  // Most pagers are as wide as the screen. Their first page needn't wait to be measured.
  const pageWidth = width || getScreenWidth();
  const [seen, setSeen] = useState<ReadonlySet<number>>(() => new Set([initialPage]));
  const [offset] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{nativeEvent: {contentOffset: {x: offset}}}], {useNativeDriver: nativeDriver}),
  );
  const [scrollValue, setScrollValue] = useState<Animated.AnimatedNode>(() => new Animated.Value(initialPage));
  const view = useRef<React.ComponentRef<typeof ScrollView>>(null);
  /** The page that a press asked for: those that pass on the way to it don't count as shown. */
  const wanted = useRef<number>(undefined);
  const silence = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(silence.current), []);

  const show = (index: number) => {
    setSeen(pages => (pages.has(index) ? pages : new Set([...pages, index])));
    if (index === activeTab) return;
    setActiveTab(index);
    onChangeTab?.(index);
  };
  const goToPage = (index: number) => {
    if (index !== activeTab) wanted.current = index;
    show(index);
    view.current?.scrollTo({x: index * width, animated: !isStill()});
  };
  useImperativeHandle(ref, () => ({goToPage}));
  const settle = useEffectEvent((position: number) => {
    wanted.current = undefined;
    show(Math.min(tabs.length - 1, Math.max(0, Math.round(position))));
  });
  const follow = useEffectEvent((x: number) => {
    if (!width) return;
    const position = x / width;
    clearTimeout(silence.current);
    silence.current = setTimeout(() => settle(position), SILENCE);
    if (wanted.current !== undefined) return;
    const near = [Math.floor(position + 0.01), Math.ceil(position - 0.01)];
    if (near.some(page => page >= 0 && page < tabs.length && !seen.has(page)))
      setSeen(pages => new Set([...pages, ...near]));
  });
  useEffect(() => {
    const id = offset.addListener(({value}) => follow(value));
    return () => offset.removeListener(id);
  }, [offset]);

  const measure = ({nativeEvent}: LayoutChangeEvent) => {
    const measured = nativeEvent.layout.width;
    if (!measured || measured === width) return;
    setWidth(measured);
    offset.setValue(activeTab * measured);
    setScrollValue(Animated.divide(offset, measured));
  };
  const place = useEffectEvent(() => view.current?.scrollTo({x: activeTab * width, animated: false}));
  useEffect(() => {
    // The pages have their new width now: the shown one is brought back into place.
    if (width) place();
  }, [width]);

  return (
    <View style={styles.pager}>
      <Bar draw={bar} tabs={tabs} activeTab={activeTab} goToPage={goToPage} scrollValue={scrollValue} />
      <Animated.ScrollView
        ref={view}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onLayout={measure}
        onScroll={onScroll}
        style={styles.pager}
        contentContainerStyle={styles.pages}
      >
        {Children.toArray(children).map((page, index) => (
          <Reachable key={index} style={{width: pageWidth, height: '100%'}} reachable={index === activeTab}>
            {/* While its code comes nothing else may vanish: a view out of sight forgets where it was scrolled to. */}
            {seen.has(index) && <Meanwhile fallback={<WaitingRows />}>{page}</Meanwhile>}
          </Reachable>
        ))}
      </Animated.ScrollView>
    </View>
  );
}

const Bar = ({draw, ...controls}: TabBarControls & {draw: PagerProps['bar']}) => draw(controls);

const styles = StyleSheet.create({pager: {flex: 1}, pages: {height: '100%'}});
