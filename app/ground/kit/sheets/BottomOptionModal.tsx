/*
 * Shows options as round pictures with a line of text, in rows of four or five, above a cancel
 * button. The screen's width sets the gaps, so the grid is worked out anew when that changes. A
 * pressed option hands its act to the modal instead of running it, while cancel just closes.
 */
import {View} from 'react-native';
import {useScreen} from '../../shell/screen.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {Icon, type Picture} from '../ui/Icon.tsx';
import {useModal} from '../overlays/KitModal.tsx';
import {type Overrides, sheet, useStyles} from '../ui/theme.ts';
import {BottomModalContainer} from './BottomModalContainer.tsx';
import {SheetBody} from './SheetBody.tsx';

/**
 * Width of a cell, used by the style, the gaps and the text alike; the picture's circle of 45 has
 * to fit in.
 */
const CELL = 48;

/**
 * Circle, gap and line of text take 45 + 5 + 17 = 67 of a cell's 72, so a larger font or margin
 * soon needs a higher cell.
 */
const optionStyles = sheet(theme => ({
  body: {
    backgroundColor: '#F2F2F2',
    borderTopLeftRadius: 25,
    borderTopRightRadius: 25,
    paddingTop: 30,
    paddingBottom: 20,
  },
  items_box: {flexDirection: 'row', flexWrap: 'wrap'},
  item_view: {width: CELL, height: 72, marginBottom: 15, alignItems: 'center', justifyContent: 'flex-start'},
  icon_box: {
    width: 45,
    height: 45,
    borderRadius: 22.5,
    backgroundColor: '#fff',
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: {width: 25, height: 25},
  text: {fontSize: 12, lineHeight: 17, color: theme.text_l_color, marginTop: 5, textAlign: 'center'},
  cancel_box: {paddingHorizontal: 30},
  cancel_button: {
    height: 40,
    borderRadius: 20,
    backgroundColor: '#fff',
    alignItems: 'center',
    justifyContent: 'center',
  },
  cancel_text: {fontSize: 14, color: theme.text_color},
}));

export type BottomOptionProps = {
  options: {text: string; image: Picture; onPress?(): void}[];
  /**
   * Replacements for single styles, under the names that `optionStyles` gives them.
   */
  styles?: Overrides<keyof ReturnType<typeof optionStyles>>;
};

/** Options as pictures in a grid. */
export function BottomOptionModal({options, styles: overrides}: BottomOptionProps) {
  const styles = useStyles(optionStyles, overrides);
  const modal = useModal();
  const {width} = useScreen();
  // Up to four options stand in four columns, five or more in five. There is one gap more than
  // columns, as the right edge has its own. On a width of 412, five columns leave (412 - 240) / 6
  // = 28.67, cut to 28.6, and the row takes 240 + 5 * 28.6 = 383 with the last gap left free.
  const columns = options.length >= 5 ? 5 : 4;
  // Rounded down: a fraction too much would push the last of a row into the next.
  const marginLeft = Math.floor(((width - columns * CELL) / (columns + 1)) * 10) / 10;
  // `SheetBody` adds the phone's bottom inset to the body's bottom padding.
  return (
    <SheetBody style={styles.body}>
      <View style={styles.items_box}>
        {options.map(({text, image, onPress}, index) => (
          <PlainButton
            key={`${index} ${text}`}
            aria-label={text}
            style={[styles.item_view, {marginLeft}]}
            onPress={() => modal.choose(onPress)}
          >
            <View style={styles.icon_box}>
              <Icon source={image} style={styles.icon} />
            </View>
            {/* Four characters are wider than the cell and may use the gaps beside it. */}
            <AdaptorText
              numberOfLines={1}
              style={[styles.text, {width: CELL + marginLeft, maxWidth: CELL + marginLeft}]}
            >
              {text}
            </AdaptorText>
          </PlainButton>
        ))}
      </View>
      <View style={styles.cancel_box}>
        <PlainButton
          text="取消"
          textStyle={styles.cancel_text}
          style={styles.cancel_button}
          reach={2}
          onPress={modal.close}
        />
      </View>
    </SheetBody>
  );
}

BottomOptionModal.show = (props: BottomOptionProps, duration = 500) =>
  BottomModalContainer.show(<BottomOptionModal {...props} />, {duration});
