/*
 * Shows actions in a sheet as pictures on round discs with a word below, four to a row. A press
 * closes the overlay and passes the option's `onPress` along to run afterwards; without one the
 * sheet just closes. `BottomShareModal` renders this component too, so a change of layout or
 * closing shows there as well.
 */
import {ScrollView, StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useOverlay} from './overlay.tsx';
import {type PictureSource, PictureView} from './PictureView.tsx';
import {Press} from './Press.tsx';
import {Sheet, showSheet} from './Sheet.tsx';

export type BottomOptionProps = {
  title?: string;
  /** `onPress` runs once the sheet is gone. */
  options: readonly {text: string; image: PictureSource; color?: string; onPress?(): void}[];
};

/** What can be done with something, as pictures in a grid. */
export function BottomOptionModal({title, options}: BottomOptionProps) {
  const overlay = useOverlay();
  // An option without `color` has its picture tinted in `colours.ink`. The word below is cut to
  // one line, so the label repeats it in full.
  return (
    <Sheet title={title} choices>
      <ScrollView bounces={false} contentContainerStyle={styles.grid}>
        {options.map(({text, image, color = colours.ink, onPress}, index) => (
          <Press
            key={`${index} ${text}`}
            aria-label={text}
            style={styles.option}
            onPress={() => overlay.close(onPress)}
          >
            <View style={styles.disc}>
              <PictureView source={image} style={{width: 26, height: 26, tintColor: color}} />
            </View>
            <AdaptorText numberOfLines={1} style={styles.text}>
              {text}
            </AdaptorText>
          </Press>
        ))}
      </ScrollView>
    </Sheet>
  );
}

BottomOptionModal.show = (props: BottomOptionProps) => showSheet(<BottomOptionModal {...props} />);

/**
 * Four options of 25% fill a row completely, so a gap between columns would push the fourth to the
 * next line. Only `rowGap` is set; the room at the sides comes from discs that are narrower than
 * their cells.
 */
const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 16, paddingHorizontal: space.padding / 2, paddingBottom: 12},
  option: {width: '25%', alignItems: 'center', gap: 6},
  disc: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: colours.ground,
  },
  text: {fontSize: type.side, color: colours.soft},
});
