/*
 * Lays the children out as screen-wide pages in a horizontal paging scroll view. One state holds
 * the current page together with the keys of the pages it belongs to: scrolling updates the page,
 * and a changed set of keys sends it back to the start. The dots are drawn from that state, while
 * a layout effect moves the native view to it after mounting, new pages or a new width.
 */
import {Children, isValidElement, type ReactNode, useEffectEvent, useLayoutEffect, useRef, useState} from 'react';
import {
  ScrollView as Plain,
  type ScrollViewInstance,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import {useScreen} from '../../shell/screen.ts';

type Props = Omit<ScrollViewProps, 'children'> & {
  children?: ReactNode;
  initialPage?: number;
  dot?: ReactNode;
  activeDot?: ReactNode;
  dotColor?: string;
  activeDotColor?: string;
  dotStyle?: StyleProp<ViewStyle>;
  activeDotStyle?: StyleProp<ViewStyle>;
  paginationStyle?: StyleProp<ViewStyle>;
  containerProps?: StyleProp<ViewStyle>;
};

/** Empty entries of a list are no pages; a single page needs no dots. */
export function countPages(children: ReactNode, initialPage = 0) {
  // toArray drops null, undefined and booleans. A lone child that is no array gives a total of 0,
  // and a start past the end is clamped: initialPage 5 with three pages gives 2.
  const pages = Children.toArray(children);
  const total = Array.isArray(children) ? Math.max(1, pages.length) : 0;
  return {pages, total, index: total > 1 ? Math.min(initialPage, total - 1) : 0};
}

/** Pages side by side, as wide as the screen, with a dot for each. */
export function ScrollView({children, initialPage, containerProps, paginationStyle, ...props}: Props) {
  const {width} = useScreen();
  const {pages, total, index: start} = countPages(children, initialPage);
  const keys = pages.map(page => (isValidElement(page) ? page.key : '')).join();
  // A redraw with the same pages leaves the user on the present one.
  const [{of, index}, setPage] = useState({of: keys, index: start});
  // Set while rendering, so React renders again before it shows the new pages with the old index.
  // Storing the new keys along with it ends the repetition.
  if (of !== keys) setPage({of: keys, index: start});

  const view = useRef<ScrollViewInstance>(null);
  // Reads the latest index without being an effect dependency; otherwise each swipe would make the
  // view jump. At index 2, a width going from 400 to 800 moves the offset from 800 to 1600.
  const turn = useEffectEvent(() => view.current?.scrollTo({x: index * width, animated: false}));
  useLayoutEffect(() => turn(), [keys, width]);

  // What remains in rest is spread after the defaults below, so a caller's onScroll replaces the
  // one here.
  const {
    dot,
    activeDot,
    dotColor = 'rgba(0,0,0,.2)',
    activeDotColor = '#007aff',
    dotStyle,
    activeDotStyle,
    ...rest
  } = props;
  return (
    <View style={[styles.container, containerProps]}>
      <Plain
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        keyboardDismissMode="on-drag"
        scrollEventThrottle={32}
        onScroll={event => {
          // The page changes halfway: at width 400, offset 190 still gives 0 and 210 gives 1.
          const shown = Math.round(event.nativeEvent.contentOffset.x / width);
          if (shown !== index) setPage({of, index: shown});
        }}
        {...rest}
        ref={view}
      >
        {pages.map((page, at) => (
          <View key={at} style={{width}}>
            {page}
          </View>
        ))}
      </Plain>
      {total > 1 && (
        <View style={[styles.pagination, paginationStyle]}>
          {pages.map((_, at) => (
            <View key={at}>
              {at === index
                ? (activeDot ?? <View style={[styles.dot, {backgroundColor: activeDotColor}, activeDotStyle]} />)
                : (dot ?? <View style={[styles.dot, {backgroundColor: dotColor}, dotStyle]} />)}
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  container: {flex: 1},
  pagination: {
    position: 'absolute',
    bottom: 25,
    left: 0,
    right: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dot: {width: 8, height: 8, borderRadius: 4, margin: 3},
});
