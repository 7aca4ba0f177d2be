/*
 * Draws tabs as wide as their labels in a scrolling row, with an optional fixed element at the
 * right end. The layouts of the bar and of each tab go to `useCentred`, which also gets the active
 * index and supplies the ref of the scroll view it works on. A press only calls `goToPage`; the
 * look changes when `activeTab` does.
 */
import {LinearGradient} from 'expo-linear-gradient';
import type {ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {colours, space} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useCentred} from './lists/useCentred.ts';
import type {TabBarControls} from './Pager.tsx';
import {Press} from './Press.tsx';
import {tabLine, tabText} from './tabLook.ts';

/**
 * `scrollValue` is left out because the line is drawn inside the active tab, and so jumps with it
 * instead of sliding.
 */
type TabBarProps = Omit<TabBarControls, 'scrollValue'> & {
  /** Stays at the right end while the tabs scroll, such as a filter. */
  right?: ReactNode;
};

/** Tabs in a row that scrolls, with the active one in the middle. */
export function TabBar({tabs, activeTab, goToPage, right}: TabBarProps) {
  const {list, measureBar, measure} = useCentred(activeTab);
  // The fade sits at `right: '100%'` of the end element's wrapper, so it lies over the tabs just
  // before it and lets presses through. Its clear end is the card colour with `00` appended as
  // alpha, which needs that colour to be a six-digit hex value.
  return (
    <View style={styles.bar}>
      <ScrollView
        ref={list}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.tabs, !!right && styles.clear]}
        onLayout={measureBar}
      >
        {tabs.map((label, index) => {
          const active = index === activeTab;
          return (
            <Press
              key={label}
              role="tab"
              aria-selected={active}
              style={styles.tab}
              onLayout={event => measure(index, event)}
              onPress={() => goToPage(index)}
            >
              <AdaptorText
                numberOfLines={1}
                style={[styles.text, active && {fontWeight: '600', color: colours.accentStrong}]}
              >
                {label}
              </AdaptorText>
              {active && <View style={[styles.line, {backgroundColor: colours.accentStrong}]} />}
            </Press>
          );
        })}
      </ScrollView>
      {!!right && (
        <View>
          <LinearGradient
            pointerEvents="none"
            colors={[`${colours.card}00`, colours.card]}
            start={{x: 0, y: 0}}
            end={{x: 1, y: 0}}
            style={styles.fade}
          />
          {right}
        </View>
      )}
    </View>
  );
}

/**
 * Shared by the fade's width and the room after the last tab, so that tab can be scrolled out from
 * under it. It must stand above `styles`, which reads it as the module loads.
 */
const FADE = 28;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  tabs: {paddingHorizontal: 4},
  // A tab that goes on behind what stays at the end fades before it; the last one can be scrolled clear of that.
  fade: {position: 'absolute', top: 0, bottom: 0, right: '100%', width: FADE},
  clear: {paddingRight: FADE},
  tab: {height: space.touch, alignItems: 'center', paddingHorizontal: 12},
  text: tabText,
  line: {...tabLine, alignSelf: 'center'},
});
