/*
 * Draws the bottom tabs from the navigator's routes, with icons and badges from the page registry
 * and colours from the current theme. A press passes a short lock, then the entry's own `onPress`,
 * and only then is logged, navigated and announced to the page.
 */
import type {BottomTabBarProps} from '@react-navigation/bottom-tabs';
import {observer} from 'mobx-react-lite';
import {Pressable, StyleSheet, Text, View} from 'react-native';
import {TabLabelTranslate} from '../shell/I18n.ts';
import {getTabPages, type TabPage} from '../shell/pages.ts';
import {logEvent} from '../shell/statistics.ts';
import {getSkin} from '../skins/index.ts';
import {TabIcon} from '../skins/pictures/TabIcon.tsx';
import {badgeCount} from './badges.ts';

/** A press that comes this soon after another is a slip of the finger. */
const PRESS_LOCK = 800;
/**
 * Kept outside the component, so it covers all tabs together and outlasts a redraw. With a press
 * at 0 ms, one at 500 ms is dropped without extending the lock, and one at 900 ms counts.
 */
let pressLock = false;

export function TabBar({state, navigation, insets}: BottomTabBarProps) {
  const {navigatorStyle} = getSkin();
  const press = (name: string, key: string, entry: TabPage, selected: boolean) => {
    if (pressLock) return;
    pressLock = true;
    setTimeout(() => (pressLock = false), PRESS_LOCK);
    // A falsy answer stops the press: nothing is logged and the tab doesn't change. The lock is
    // already set by then and still runs its full time.
    if (entry.onPress && !entry.onPress()) return;
    logEvent('clickTabbar', '点击底部TAB栏', {pageName: name});
    // The selected tab isn't navigated to again, but its page still gets `tabPress` below and can
    // react to a repeated press.
    if (!selected) navigation.navigate(name);
    // The page hears of it once it is there.
    setTimeout(() => navigation.emit({type: 'tabPress', target: key, canPreventDefault: true}), 50);
  };

  return (
    <View
      role="tablist"
      style={[styles.bar, {backgroundColor: navigatorStyle.backgroundColor, paddingBottom: insets.bottom}]}
    >
      {state.routes.map((route, index) => {
        const entry = getTabPages()[route.name];
        const selected = index === state.index;
        const colour = selected ? navigatorStyle.activeTintColor : navigatorStyle.inactiveTintColor;
        // The route's name is the key for the registry and for navigation; only the label shown is
        // translated.
        const label = TabLabelTranslate.translate(route.name);
        return (
          <Pressable
            key={route.key}
            role="tab"
            aria-label={label}
            aria-selected={selected}
            style={({pressed}) => [styles.tab, pressed && styles.pressed]}
            onPress={() => press(route.name, route.key, entry, selected)}
          >
            <View>
              <TabIcon name={entry.icon} selected={selected} color={colour} size={24} />
              {entry.badge && <Dot badge={entry.badge} />}
            </View>
            <Text style={[styles.label, {color: colour}]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * An observer of its own, so a changed count redraws the dot and not the whole bar. A count of 3
 * shows the same plain dot as 1; 0 shows none.
 */
const Dot = observer(function Dot({badge}: {badge: NonNullable<TabPage['badge']>}) {
  return badgeCount(badge) > 0 ? <View style={styles.dot} /> : null;
});

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', borderTopWidth: 0.5, borderTopColor: '#eeeeee'},
  tab: {flex: 1, height: 49, alignItems: 'center', justifyContent: 'center', gap: 2},
  pressed: {opacity: 0.5},
  label: {fontSize: 10, lineHeight: 13},
  dot: {position: 'absolute', top: 1, left: 20, width: 8, height: 8, borderRadius: 5, backgroundColor: '#FF5511'},
});
