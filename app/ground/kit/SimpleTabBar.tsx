/*
 * Draws equal tabs from the pager's controls. The measured width of the bar gives the width of one
 * tab, and from that come the resting place of the line and its travel. A press only calls
 * `goToPage`; the label's look follows `activeTab`, while the line follows `scrollValue`, so the
 * two can change at different moments.
 */
import {useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {useScreen} from '../shell/screen.ts';
import {colours, space} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {NewDot} from './NewDot.tsx';
import type {TabBarControls} from './Pager.tsx';
import {Press} from './Press.tsx';
import {tabLine, tabText} from './tabLook.ts';

type Props = TabBarControls & {
  /** Behind which tabs something new waits. */
  news?: readonly boolean[];
};

/** Two to four tabs that share the width, with a line that follows the pages. */
export function SimpleTabBar({tabs, activeTab, goToPage, scrollValue, news = []}: Props) {
  // The screen's width serves the first drawing, until `onLayout` brings the bar's own.
  const [width, setWidth] = useState(useScreen().width);
  const tab = width / tabs.length;
  // `left` centres the line under the first tab, and the shift counts in tabs: in a bar 360 wide
  // with three tabs, a `scrollValue` of 1 moves it by 120, and 0.5 by 60.
  const line = {
    left: tab / 2 - tabLine.width / 2,
    backgroundColor: colours.accentStrong,
    transform: [{translateX: Animated.multiply(scrollValue, tab)}],
  };
  return (
    <View role="tablist" style={styles.bar} onLayout={event => setWidth(event.nativeEvent.layout.width)}>
      {tabs.map((label, index) => (
        <Press
          key={label}
          role="tab"
          aria-selected={index === activeTab}
          style={styles.tab}
          onPress={() => goToPage(index)}
        >
          <AdaptorText
            numberOfLines={1}
            style={[styles.text, index === activeTab && {fontWeight: '600', color: colours.accentStrong}]}
          >
            {label}
          </AdaptorText>
          {news[index] && <NewDot />}
        </Press>
      ))}
      <Animated.View pointerEvents="none" style={[styles.line, line]} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    height: space.touch,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  tab: {flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4},
  text: tabText,
  line: tabLine,
});
