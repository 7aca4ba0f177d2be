import {LinearGradient} from 'expo-linear-gradient';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {type LayoutChangeEvent, type LayoutRectangle, ScrollView, View} from 'react-native';
import {AdaptorText} from './AdaptorText.tsx';
import {isStill} from './motion/motion.ts';
import {PlainButton} from './press/PlainButton.tsx';
import {Icon, type Picture} from './ui/Icon.tsx';
import {type Overrides, sheet, useStyles} from './ui/theme.ts';
import type {TabBarControls} from './Pager.tsx';

export const TabBarStyle = sheet(theme => ({
  container: {width: '100%', backgroundColor: '#fff', paddingHorizontal: 5},
  item: {alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: 14, fontWeight: theme.regular, color: '#000'},
  check_text: {color: theme.theme_color, fontWeight: theme.bold},
  underline: {width: 12, height: 4, borderRadius: 2, backgroundColor: theme.theme_color},
  underline_Container: {position: 'absolute', left: 0, right: 0, bottom: 0, alignItems: 'center'},
  top: {
    position: 'absolute',
    left: 5,
    top: 0,
    height: '100%',
    backgroundColor: '#fff',
    paddingLeft: 15,
    paddingRight: 8,
  },
  more_box: {
    position: 'absolute',
    right: 0,
    top: 0,
    height: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 5,
  },
  linear: {width: 10, height: 40},
  button: {width: 30, height: '100%', backgroundColor: '#fff', alignItems: 'center', justifyContent: 'center'},
  more: {width: 20, height: 20},
}));

type Go = TabBarControls['goToPage'];

export type TabBarProps = Omit<TabBarControls, 'scrollValue'> & {
  fontSize?: number;
  activeFontSize?: number;
  paddingHorizontal?: number;
  height?: number;
  renderItem?(item: {item: string; index: number}, goToPage: Go, activeTab: number): ReactNode;
  /** Keeps a copy of the first tab in place at the left end while the others scroll. */
  topFirst?: boolean;
  renderTopFirst?(label: string, goToPage: Go, isActive: boolean): ReactNode;
  /** Stands on a button at the right end. */
  moreImage?: Picture;
  more?(): void;
  styles?: Overrides<keyof ReturnType<typeof TabBarStyle>>;
};

/** Tabs in a row that scrolls, with the active one in the middle. */
export function TabBar(props: TabBarProps) {
  const {tabs, activeTab, goToPage, fontSize = 14, renderItem, topFirst, renderTopFirst, moreImage, more} = props;
  const activeFontSize = props.activeFontSize || 14;
  const paddingHorizontal = props.paddingHorizontal || 15;
  const height = props.height ?? (activeFontSize === fontSize ? 40 : 52);
  const styles = useStyles(TabBarStyle, props.styles);
  const {list, measureBar, measureTab} = useCentred(activeTab);

  const content = (label: string, active: boolean) => {
    const underline = <View style={styles.underline} />;
    const follows = activeFontSize !== 14;
    return (
      <>
        <AdaptorText numberOfLines={1} style={active ? [styles.check_text, {fontSize: activeFontSize}] : styles.text}>
          {label}
        </AdaptorText>
        {active &&
          (follows ? (
            <View style={{marginTop: 2}}>{underline}</View>
          ) : (
            <View style={styles.underline_Container}>{underline}</View>
          ))}
      </>
    );
  };
  const tab = (label: string, index: number) => (
    <PlainButton
      role="tab"
      aria-selected={index === activeTab}
      style={[styles.item, {height, paddingHorizontal}]}
      onPress={() => goToPage(index)}
    >
      {content(label, index === activeTab)}
    </PlainButton>
  );
  const [first = ''] = tabs;
  return (
    <View style={[styles.container, {height}]} onLayout={measureBar}>
      <ScrollView ref={list} horizontal showsHorizontalScrollIndicator={false} role="tablist" style={{height}}>
        {tabs.map((label, index) => (
          <View key={label} onLayout={event => measureTab(index, event)}>
            {renderItem ? renderItem({item: label, index}, goToPage, activeTab) : tab(label, index)}
          </View>
        ))}
        {moreImage !== undefined && <View style={{width: 30}} />}
      </ScrollView>
      {topFirst &&
        (renderTopFirst ? (
          renderTopFirst(first, goToPage, activeTab === 0)
        ) : (
          <PlainButton aria-hidden tabIndex={-1} style={[styles.item, styles.top]} onPress={() => goToPage(0)}>
            {content(first, activeTab === 0)}
          </PlainButton>
        ))}
      {moreImage !== undefined && (
        <View style={styles.more_box} pointerEvents="box-none">
          <LinearGradient
            pointerEvents="none"
            colors={['#ffffff00', '#ffffffff']}
            start={{x: 0, y: 0}}
            end={{x: 1, y: 0}}
            style={styles.linear}
          />
          <PlainButton aria-label="更多" activeOpacity={1} style={styles.button} onPress={more}>
            <Icon source={moreImage} style={styles.more} />
          </PlainButton>
        </View>
      )}
    </View>
  );
}

/** Scrolls so that the active tab stands in the middle, as soon as bar and tab have been measured. */
function useCentred(activeTab: number) {
  const list = useRef<React.ComponentRef<typeof ScrollView>>(null);
  const tabs = useRef<LayoutRectangle[]>([]);
  const [bar, setBar] = useState(0);
  const [measured, setMeasured] = useState(false);
  const shown = useRef(false);

  useEffect(() => {
    const tab = tabs.current[activeTab];
    if (!tab || !bar) return;
    const x = Math.max(0, tab.x + tab.width / 2 - bar / 2);
    list.current?.scrollTo({x, animated: shown.current && !isStill()});
    shown.current = true;
  }, [activeTab, bar, measured]);

  return {
    list,
    measureBar: ({nativeEvent}: LayoutChangeEvent) => setBar(nativeEvent.layout.width),
    measureTab(index: number, {nativeEvent}: LayoutChangeEvent) {
      tabs.current[index] = nativeEvent.layout;
      if (index === activeTab) setMeasured(true);
    },
  };
}
