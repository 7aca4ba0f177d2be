/*
 * Asks the user to confirm or to cancel. Both buttons and a press beside the card hand their
 * callback to `modal.answer`, which runs it and closes the dialog. The back key has a handler of
 * its own and reaches neither callback. The theme's colour marks the confirm button, and the
 * cancel button too unless the confirm button is to stand out.
 */
import {View} from 'react-native';
import {PlainButton} from '../press/PlainButton.tsx';
import {useModal, useModalBackHandler} from '../overlays/KitModal.tsx';
import {type Overrides, useStyles, useTheme} from '../ui/theme.ts';
import {Dialog, DialogTexts, showDialog} from './Dialog.tsx';
import {modalStyles} from './modalStyles.ts';

export type ConfirmProps = {
  title?: string;
  content?: string;
  cancelText?: string;
  confirmText?: string;
  /** Draws the cancel button plain, so that the confirm button stands out. */
  highlightConfirm?: boolean;
  /** Both run before the dialog closes. A press beside the card cancels, the back key only closes. */
  onCancel?(): void;
  onConfirm?(): void;
  styles?: Overrides<keyof ReturnType<typeof modalStyles>>;
};

export function ConfirmModal(props: ConfirmProps) {
  // The default covers a missing text only. An empty one passes through here and becomes 确认 at the
  // button, so the button is never without a label.
  const {title, content, cancelText, confirmText = '确定', highlightConfirm, onCancel, onConfirm} = props;
  const styles = useStyles(modalStyles, props.styles);
  const {theme_b_color} = useTheme();
  const modal = useModal();
  useModalBackHandler();
  const cancel = () => modal.answer(onCancel);
  return (
    <Dialog title={title} maskStyle={styles.container} style={styles.body} onMask={cancel}>
      <DialogTexts title={title} content={content} styles={styles} />
      <View style={styles.buttons}>
        <PlainButton
          fill="outlined"
          status="completed"
          rounded
          height={40}
          text={cancelText || '取消'}
          style={[styles.button, !highlightConfirm && {borderColor: theme_b_color}]}
          styles={highlightConfirm ? undefined : {outlined_completed_text: {color: theme_b_color}}}
          onPress={cancel}
        />
        <PlainButton
          fill="contained"
          rounded
          height={40}
          text={confirmText || '确认'}
          style={[styles.button, {backgroundColor: theme_b_color}]}
          onPress={() => modal.answer(onConfirm)}
        />
      </View>
    </Dialog>
  );
}

// `void` drops what `showDialog` returns: callers learn the outcome through the callbacks.
ConfirmModal.show = (props: ConfirmProps) => void showDialog(<ConfirmModal {...props} />);
