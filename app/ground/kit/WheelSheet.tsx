import {type ReactNode, useState} from 'react';
import {View} from 'react-native';
import {AdaptorText} from './AdaptorText.tsx';
import {BottomModalContainer} from './sheets/BottomModalContainer.tsx';
import {SheetBody} from './sheets/SheetBody.tsx';
import {PlainButton} from './press/PlainButton.tsx';
import {useModal} from './overlays/KitModal.tsx';
import {type Overrides, sheet, useStyles} from './ui/theme.ts';
import type {Columns} from './pickers/linked.ts';
import {Wheel} from './pickers/Wheel.tsx';

const wheelSheetStyles = sheet(theme => ({
  body: {backgroundColor: '#fff', borderTopLeftRadius: 16, borderTopRightRadius: 16, paddingBottom: 16},
  header: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 56},
  title: {fontSize: 16, fontWeight: theme.bold, color: theme.text_color, flexShrink: 1},
  button: {height: '100%', minWidth: 80, paddingHorizontal: 20, justifyContent: 'center'},
  cancelText: {fontSize: 16, color: theme.text_l_color},
  confirmText: {fontSize: 16, fontWeight: theme.bold, color: theme.theme_color, textAlign: 'right'},
}));

export type WheelSheetProps = {
  title?: string;
  columns: Columns;
  picked: readonly number[];
  /** Runs once the sheet is gone. */
  onPicker(picked: number[]): void;
  /** Hears of every turn, before anything is confirmed. */
  onTurn?(picked: number[]): void;
  /** Between header and wheel, such as a switch of calendars. */
  children?: ReactNode;
  styles?: Overrides<keyof ReturnType<typeof wheelSheetStyles>>;
};

/** A wheel on a sheet, whose choice counts when it is confirmed. */
export function WheelSheet({title, columns, picked, onPicker, onTurn, children, styles: overrides}: WheelSheetProps) {
  const styles = useStyles(wheelSheetStyles, overrides);
  const modal = useModal();
  const [chosen, setChosen] = useState([...picked]);
  const turn = (next: number[]) => {
    setChosen(next);
    onTurn?.(next);
  };
  return (
    <SheetBody style={styles.body}>
      <View style={styles.header}>
        <PlainButton text="取消" textStyle={styles.cancelText} style={styles.button} onPress={modal.close} />
        {!!title && (
          <AdaptorText role="heading" numberOfLines={1} style={styles.title}>
            {title}
          </AdaptorText>
        )}
        <PlainButton
          text="确定"
          textStyle={styles.confirmText}
          style={styles.button}
          onPress={() => modal.choose(() => onPicker(chosen))}
        />
      </View>
      {children}
      <Wheel columns={columns} picked={chosen} onPick={turn} />
    </SheetBody>
  );
}

WheelSheet.show = (props: WheelSheetProps, duration = 300) =>
  BottomModalContainer.show(<WheelSheet {...props} />, {duration});
