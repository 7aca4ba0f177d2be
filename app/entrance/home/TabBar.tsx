import {observer} from 'mobx-react-lite';
import {Pressable, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {answersKeys} from '../../ground/kit/press/answersKeys.ts';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {readable, TabLabelTranslate} from '../../ground/shell/I18n.ts';
import {getTabPages, type TabPage} from '../../ground/shell/pages.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {TabIcon} from '../../ground/skins/pictures/TabIcon.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {badgeCount} from './badges.ts';

/** A press that comes this soon after another is a slip of the finger. */
const PRESS_LOCK = 800;
let pressLock = false;

/** Browsers would tell of a finger only after it has lain there for 50 ms. */
const FELT_AT_ONCE: object = {delayPressIn: 0};

/** The tabs that this edition shows, in their order. */
export const shownTabs = () =>
  Object.entries(getTabPages()).flatMap(([name, {isShow}]) => (isShow === false ? [] : [name]));

type Props = {
  selected: string;
  onSelect(name: string): void;
  /** Runs after each press that counts, once the tab's page is there. */
  onPressed?(name: string): void;
  /** Tells whether a finger lies on a tab. */
  onHold?(held: boolean): void;
};

export const TabBar = observer(function TabBar({selected, onSelect, onPressed, onHold}: Props) {
  const {bottom} = useSafeAreaInsets();
  const {fontS} = FontSizeStore;
  const press = (name: string, entry: TabPage) => {
    if (pressLock) return;
    pressLock = true;
    setTimeout(() => (pressLock = false), PRESS_LOCK);
    if (entry.onPress && !entry.onPress()) return;
    logEvent('clickTabbar', '点击底部TAB栏', {pageName: name});
    if (name !== selected) onSelect(name);
    setTimeout(() => onPressed?.(name), 50);
  };

  return (
    <View id="tabs" role="tablist" style={[styles.bar, {paddingBottom: bottom}]}>
      {shownTabs().map(name => {
        const entry = getTabPages()[name];
        const isSelected = name === selected;
        const colour = isSelected ? colours.accentStrong : colours.soft;
        const isNew = entry.badge !== undefined && badgeCount(entry.badge) > 0;
        const label = TabLabelTranslate.translate(name);
        return (
          <Pressable
            {...answersKeys}
            {...FELT_AT_ONCE}
            key={name}
            role="tab"
            aria-label={isNew ? readable(`${label}，有更新`, true) : label}
            aria-selected={isSelected}
            style={({pressed}) => [styles.tab, pressed && styles.pressed]}
            onPress={() => press(name, entry)}
            onPressIn={() => onHold?.(true)}
            onPressOut={() => onHold?.(false)}
          >
            <View>
              <TabIcon name={entry.icon} selected={isSelected} color={colour} size={24} />
              {isNew && <View style={styles.dot} />}
            </View>
            {/* The bar keeps its height, however large the phone's texts are. */}
            <Text allowFontScaling={false} style={[styles.label, {color: colour, fontSize: type.caption + fontS}]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', borderTopWidth: 0.5, borderTopColor: colours.hairline, backgroundColor: colours.card},
  tab: {flex: 1, height: 49, alignItems: 'center', justifyContent: 'center', gap: 1},
  pressed: {opacity: 0.5},
  label: {lineHeight: 16},
  dot: {position: 'absolute', top: 1, left: 20, width: 8, height: 8, borderRadius: 4, backgroundColor: colours.red},
});
