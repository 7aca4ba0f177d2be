/*
 * Shows a message with a single button, and by default closes by itself after a while. There are
 * two ways out: what the user does goes through `modal.choose` with `afterClose`, while the timer
 * calls `modal.close` and so skips it. With `forbidBack`, the back key and a press beside the card
 * do nothing, but the timer still runs unless `autoClose` is off.
 */
import {useEffect} from 'react';
import {View} from 'react-native';
import {useScreen} from '../../shell/screen.ts';
import {PlainButton} from '../press/PlainButton.tsx';
import {useBackHandlerListener, useModal} from '../overlays/KitModal.tsx';
import {type Overrides, sheet, useStyles} from '../ui/theme.ts';
import {Dialog, DialogTexts, showDialog} from './Dialog.tsx';

const infoStyles = sheet(theme => ({
  container: {justifyContent: 'flex-end', paddingHorizontal: 50},
  body: {width: '100%', maxHeight: '90%', borderRadius: 10, paddingTop: 25},
  title: {
    fontSize: 17,
    fontWeight: theme.bold,
    color: '#363D63',
    textAlign: 'center',
    paddingHorizontal: 24,
    marginBottom: 10,
  },
  content: {fontSize: 15, lineHeight: 23, color: theme.text_p_color, textAlign: 'center', paddingHorizontal: 24},
  line: {width: '100%', height: 0.5, backgroundColor: '#E5E5E5', marginTop: 20},
  button: {width: '100%', height: 48, alignItems: 'center', justifyContent: 'center'},
  close_text: {fontSize: 16, fontWeight: theme.bold, color: theme.theme_b_color},
}));

export type InfoProps = {
  title?: string;
  content?: string;
  closeText?: string;
  autoClose?: boolean;
  /** Seconds. */
  closeTime?: number;
  /** Only the button closes it. */
  forbidBack?: boolean;
  /** Runs once the user has closed the dialog and it is gone; not after it has closed by itself. */
  afterClose?(): void;
  styles?: Overrides<keyof ReturnType<typeof infoStyles>>;
};

export function InfoModal(props: InfoProps) {
  const {title, content, closeText = '知道了', autoClose = true, closeTime, forbidBack = false, afterClose} = props;
  const styles = useStyles(infoStyles, props.styles);
  const modal = useModal();
  const {width, height} = useScreen();
  const close = () => modal.choose(afterClose);
  // Serves the back key and the press beside the card. It returns true even when it refuses, which
  // is how a React Native back handler says that the press has been dealt with.
  const dismiss = () => {
    if (!forbidBack) close();
    return true;
  };
  useBackHandlerListener(dismiss);
  useEffect(() => {
    if (!autoClose) return;
    // A time of 0 counts as none: 10 × 1000 ms, as if it had been left out.
    const timer = setTimeout(modal.close, (closeTime || 10) * 1000);
    // Without this the timer would outlive a dialog that the user has closed. A changed
    // `closeTime` also starts the wait from the beginning.
    return () => clearTimeout(timer);
  }, [modal, autoClose, closeTime]);
  return (
    <Dialog
      title={title}
      // A screen's width above the bottom edge; on wide windows that would be above the top.
      maskStyle={[styles.container, {paddingBottom: Math.min(width, height * 0.6)}]}
      style={styles.body}
      onMask={dismiss}
      maskOpacity={forbidBack ? 1 : 0}
    >
      <DialogTexts title={title} content={content} styles={styles} />
      <View style={styles.line} />
      <PlainButton text={closeText} textStyle={styles.close_text} style={styles.button} onPress={close} />
    </Dialog>
  );
}

InfoModal.show = (props: InfoProps) => showDialog(<InfoModal {...props} />);
