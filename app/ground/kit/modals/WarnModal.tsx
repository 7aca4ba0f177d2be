/*
 * Draws a warning with two buttons side by side, the confirming one labelled as a deletion unless
 * told otherwise. Only that button leads to `onConfirm`, through `modal.answer`; cancelling, the
 * back key and a press beside the card just close the dialog, so the caller hears nothing of them.
 */
import {View} from 'react-native';
import {PlainButton} from '../press/PlainButton.tsx';
import {useModal, useModalBackHandler} from '../overlays/KitModal.tsx';
import {type Overrides, useStyles} from '../ui/theme.ts';
import {Dialog, DialogTexts, showDialog} from './Dialog.tsx';
import {modalStyles} from './modalStyles.ts';

export type WarnProps = {
  title?: string;
  content?: string;
  cancelText?: string;
  confirmText?: string;
  /** Runs before the dialog closes. */
  onConfirm?(): void;
  styles?: Overrides<keyof ReturnType<typeof modalStyles>>;
};

/** Asks before something is lost. */
export function WarnModal(props: WarnProps) {
  // The defaults stand in for missing texts only: an empty title stays empty, and then no heading
  // is drawn.
  const {title = '警告弹窗', content, cancelText = '取消', confirmText = '删除', onConfirm} = props;
  const styles = useStyles(modalStyles, props.styles);
  const modal = useModal();
  useModalBackHandler();
  return (
    <Dialog title={title} maskStyle={styles.warn_container} style={styles.warn_body}>
      <DialogTexts title={title} content={content} styles={{title: styles.warn_title, content: styles.warn_content}} />
      <View style={styles.warn_buttons}>
        <PlainButton
          text={cancelText}
          textStyle={styles.warn_cancel_text}
          style={styles.warn_button}
          onPress={modal.close}
        />
        <View style={styles.split} />
        <PlainButton
          text={confirmText}
          textStyle={styles.warn_confirm_text}
          style={styles.warn_button}
          onPress={() => modal.answer(onConfirm)}
        />
      </View>
    </Dialog>
  );
}

WarnModal.show = (props: WarnProps) => void showDialog(<WarnModal {...props} />);
