import type {ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {colours, space} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useCentred} from './lists/useCentred.ts';
import type {TabBarControls} from './Pager.tsx';
import {Press} from './Press.tsx';
import {tabLine, tabText} from './tabLook.ts';

type TabBarProps = Omit<TabBarControls, 'scrollValue'> & {
  /** Stays at the right end while the tabs scroll, such as a filter. */
  right?: ReactNode;
};

/** Tabs in a row that scrolls, with the active one in the middle. */
export function TabBar({tabs, activeTab, goToPage, right}: TabBarProps) {
  const {list, measureBar, measure} = useCentred(activeTab);
  return (
    <View style={styles.bar}>
      <ScrollView
        ref={list}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.tabs}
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
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  tabs: {paddingHorizontal: 4},
  tab: {height: space.touch, alignItems: 'center', paddingHorizontal: 12},
  text: tabText,
  line: {...tabLine, alignSelf: 'center'},
});
