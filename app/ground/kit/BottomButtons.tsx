/*
 * Shows a sheet with actions in a column, which scrolls once they need more height than there is.
 * A press closes the overlay and hands the button's `onPress` along to run afterwards. A button
 * without one closes the sheet and does nothing more, which suits a plain way out.
 */
import {ScrollView, StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {Sheet, showSheet} from './Sheet.tsx';

export type BottomButtonsProps = {
  title?: string;
  /** `onPress` runs once the sheet is gone. */
  buttons: readonly {text: string; note?: string; danger?: boolean; onPress?(): void}[];
};

/** What can be done with something, one below the other. */
export function BottomButtons({title, buttons}: BottomButtonsProps) {
  const overlay = useOverlay();
  // The key joins position and text, so buttons with the same text don't clash. Each button but
  // the first brings the hairline above it: three buttons have two lines, and none stands at the
  // top or the bottom.
  return (
    <Sheet title={title} choices>
      <ScrollView style={styles.list} bounces={false}>
        {buttons.map(({text, note, danger, onPress}, index) => (
          <View key={`${index} ${text}`}>
            {index > 0 && <View style={styles.hairline} />}
            <Press style={styles.button} pressedStyle={styles.pressed} onPress={() => overlay.close(onPress)}>
              <AdaptorText style={[styles.text, danger && styles.danger]}>{text}</AdaptorText>
              {note !== undefined && <AdaptorText style={styles.note}>{note}</AdaptorText>}
            </Press>
          </View>
        ))}
      </ScrollView>
    </Sheet>
  );
}

BottomButtons.show = (props: BottomButtonsProps) => showSheet(<BottomButtons {...props} />);

/**
 * A ScrollView grows by default. `flexGrow: 0` keeps a short list as tall as its buttons, and
 * `flexShrink: 1` lets a long one give way and scroll.
 */
const styles = StyleSheet.create({
  list: {flexGrow: 0, flexShrink: 1},
  hairline: {height: StyleSheet.hairlineWidth, marginHorizontal: space.padding, backgroundColor: colours.hairline},
  button: {minHeight: space.row, alignItems: 'center', paddingHorizontal: space.padding, paddingVertical: 8},
  pressed: {backgroundColor: colours.ground},
  text: {fontSize: type.body, color: colours.ink, textAlign: 'center'},
  danger: {color: colours.red},
  note: {fontSize: type.side, color: colours.faint, textAlign: 'center', marginTop: 2},
});
