/*
 * Shows a sheet with a scrolling list that opens near the active row and reports the row that is
 * pressed. The first row to show is worked out from `activeIndex` and `numberOfLines`, then
 * applied twice: as the list's initial index and again as an offset once it is laid out. A press
 * closes the overlay first and lets `onPicker` run after it.
 */
import Check from 'lucide-react-native/icons/check';
import {useRef} from 'react';
import {FlatList, StyleSheet} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {Sheet, showSheet} from './Sheet.tsx';
import {Sign} from './Sign.tsx';

/**
 * The row style, `getItemLayout`, the scroll offset and the list's greatest height all use it.
 * They have to agree, or the list opens at the wrong row, so rows have a fixed height and their
 * text is held to two lines.
 */
const ROW = space.row;

type ListPickerProps<Item extends {text: string}> = {
  title?: string;
  data: readonly Item[];
  /** Without one no row is marked. */
  activeIndex?: number;
  /** Rows that are seen at once. */
  numberOfLines?: number;
  /** Runs once the sheet is gone. */
  onPicker(item: Item, index: number): void;
};

/** One choice out of a list. */
export function BottomListPicker<Item extends {text: string}>(props: ListPickerProps<Item>) {
  // -1 equals no index, so no row is checked, and it still gives the sum below a number to work
  // with.
  const {title, data, activeIndex = -1, numberOfLines: lines = 7, onPicker} = props;
  const overlay = useOverlay();
  const list = useRef<FlatList<Item>>(null);
  // Puts the active row in the middle, as far as the ends allow. Of 20 items with 7 lines, active
  // row 10 gives 10 - 3 = 7, so rows 7 to 13 show. Active row 19 gives 16, which is held to 20 - 7
  // = 13, so the last seven show. A list shorter than `lines` gives a negative number and ends at
  // 0, as does an `activeIndex` of -1.
  const first = Math.max(0, Math.min(activeIndex - Math.floor(lines / 2), data.length - lines));
  const row = ({item, index}: {item: Item; index: number}) => {
    const checked = index === activeIndex;
    // The label carries the whole text, also where the drawn one is cut after two lines.
    return (
      <Press
        role="radio"
        aria-checked={checked}
        aria-label={item.text}
        style={styles.row}
        pressedStyle={styles.pressed}
        onPress={() => overlay.close(() => onPicker(item, index))}
      >
        <AdaptorText
          numberOfLines={2}
          style={[styles.text, checked && {fontWeight: '600', color: colours.accentStrong}]}
        >
          {item.text}
        </AdaptorText>
        {checked && <Sign icon={Check} size={22} color={colours.accentStrong} />}
      </Press>
    );
  };
  return (
    <Sheet title={title} choices>
      <FlatList
        ref={list}
        role="radiogroup"
        aria-label={title}
        data={data}
        renderItem={row}
        keyExtractor={(item, index) => `${index} ${item.text}`}
        getItemLayout={(_, index) => ({length: ROW, offset: ROW * index, index})}
        initialScrollIndex={first}
        // Browsers draw the rows from there on but stay at the top.
        onLayout={() => list.current?.scrollToOffset({offset: first * ROW, animated: false})}
        style={{flexGrow: 0, flexShrink: 1, maxHeight: ROW * lines}}
      />
    </Sheet>
  );
}

BottomListPicker.show = <Item extends {text: string}>(props: ListPickerProps<Item>) =>
  showSheet(<BottomListPicker {...props} />);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: ROW,
    paddingHorizontal: space.padding,
  },
  pressed: {backgroundColor: colours.ground},
  text: {flexShrink: 1, fontSize: type.body, color: colours.ink},
});
