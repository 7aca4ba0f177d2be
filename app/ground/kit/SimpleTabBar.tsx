import {useState} from 'react';
import {Animated, type StyleProp, type ViewProps, type ViewStyle} from 'react-native';
import {useScreen} from '../shell/screen.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {PlainButton} from './press/PlainButton.tsx';
import {Row} from './ui/containers.tsx';
import {type Overrides, sheet, useStyles} from './ui/theme.ts';
import type {TabBarControls} from './Pager.tsx';

const LINE = 12;

export const simpleBarStyles = sheet(theme => ({
  container: {width: '100%', height: 40, backgroundColor: '#fff'},
  item: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  text: {color: theme.text_l_color, fontSize: 14, fontWeight: theme.medium},
  active_text: {fontWeight: theme.bold},
  underline: {
    position: 'absolute',
    bottom: 0,
    width: LINE,
    height: 4,
    borderRadius: 2,
    backgroundColor: theme.theme_color,
  },
}));

type Props = TabBarControls &
  Omit<ViewProps, 'style'> & {
    style?: StyleProp<ViewStyle>;
    styles?: Overrides<keyof ReturnType<typeof simpleBarStyles>>;
  };

/** Equal tabs over the whole width, with a line that follows the pages. */
export function SimpleTabBar({tabs, activeTab, goToPage, scrollValue, style, styles: overrides, ...row}: Props) {
  const styles = useStyles(simpleBarStyles, overrides);
  const [width, setWidth] = useState(useScreen().width);
  const tab = width / tabs.length;
  return (
    <Row
      role="tablist"
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
      {...row}
      style={[styles.container, style]}
    >
      {tabs.map((label, index) => (
        <PlainButton
          key={label}
          role="tab"
          aria-selected={index === activeTab}
          style={styles.item}
          onPress={() => goToPage(index)}
        >
          <AdaptorText numberOfLines={1} style={index === activeTab ? styles.active_text : styles.text}>
            {label}
          </AdaptorText>
        </PlainButton>
      ))}
      <Animated.View
        pointerEvents="none"
        style={[
          styles.underline,
          {left: tab / 2 - LINE / 2, transform: [{translateX: Animated.multiply(scrollValue, tab)}]},
        ]}
      />
    </Row>
  );
}
