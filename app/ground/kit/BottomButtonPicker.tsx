/*
 * Shows a sheet with a grid of short texts, three to a row, and reports the one that is pressed.
 * `show` puts the component into an overlay through `showSheet`, and `useOverlay` inside it gives
 * the handle that closes that same overlay. A press gives `onPicker` to `close` instead of calling
 * it, so the callback may open another sheet without meeting this one.
 */
import {ScrollView, StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {Sheet, showSheet} from './Sheet.tsx';
import {readable} from '../shell/I18n.ts';

type ButtonPickerProps<Item extends {text: string}> = {
  title?: string;
  data: readonly Item[];
  /**
   * Counts from 0 in `data`. Left out, it equals no index, so the grid opens with nothing marked.
   */
  activeIndex?: number;
  /** Runs once the sheet is gone. */
  onPicker(item: Item, index: number): void;
};

/** One choice out of a grid of short words. */
export function BottomButtonPicker<Item extends {text: string}>(props: ButtonPickerProps<Item>) {
  const {title, data, activeIndex, onPicker} = props;
  const overlay = useOverlay();
  return (
    <Sheet title={title} choices>
      <ScrollView
        role="radiogroup"
        aria-label={readable(title, true)}
        bounces={false}
        contentContainerStyle={styles.grid}
      >
        {data.map((item, index) => {
          // Goes by position, not by text: of two items that read the same only one is marked.
          const checked = index === activeIndex;
          return (
            <View key={`${index} ${item.text}`} style={styles.cell}>
              <Press
                role="radio"
                aria-checked={checked}
                style={[
                  styles.item,
                  checked && {borderColor: colours.accentStrong, backgroundColor: colours.accentSoft},
                ]}
                onPress={() => overlay.close(() => onPicker(item, index))}
              >
                <AdaptorText
                  numberOfLines={2}
                  style={[styles.text, checked && {fontWeight: '600', color: colours.accentStrong}]}
                >
                  {item.text}
                </AdaptorText>
              </Press>
            </View>
          );
        })}
      </ScrollView>
    </Sheet>
  );
}

BottomButtonPicker.show = <Item extends {text: string}>(props: ButtonPickerProps<Item>) =>
  showSheet(<BottomButtonPicker {...props} />);

/**
 * Each cell has half of it as padding on every side, so two neighbours stand 10 apart. The grid
 * takes that half off its own side padding, which leaves the outer items exactly `space.padding`
 * from the edge.
 */
const GAP = 10;

/**
 * Three cells come to 99.99% of the row, so rounding doesn't push the third one to the next line.
 */
const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.padding - GAP / 2, paddingBottom: 8},
  cell: {width: '33.33%', padding: GAP / 2},
  item: {
    minHeight: 50,
    alignItems: 'center',
    paddingHorizontal: 6,
    borderWidth: 1.5,
    borderRadius: 10,
    borderColor: colours.ground,
    backgroundColor: colours.ground,
  },
  text: {fontSize: type.text, color: colours.ink, textAlign: 'center'},
});
