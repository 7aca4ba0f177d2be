/*
 * Shows a longer text or a ready view in a card with one button to close it. A string is taken for
 * HTML and scrolls within a box of limited height; any other content is drawn as it is, and has to
 * see to its own scrolling. Closing runs no callback, whichever way it happens.
 */
import type {ReactNode} from 'react';
import {ScrollView, View} from 'react-native';
import {useScreen} from '../../shell/screen.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {RichText, type RichTextProps} from '../RichText.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {useModal, useModalBackHandler} from '../overlays/KitModal.tsx';
import {type Overrides, sheet, useStyles} from '../ui/theme.ts';
import {Dialog, showDialog} from './Dialog.tsx';

const richTextStyles = sheet(theme => ({
  container: {paddingHorizontal: 40},
  body: {borderRadius: 10, paddingHorizontal: 20, backgroundColor: '#fff'},
  title: {fontSize: 16, color: '#000000', fontWeight: theme.bold, marginTop: 25, textAlign: 'center'},
  scroll_box: {maxHeight: 336, marginTop: 15, borderBottomWidth: 0.5, borderColor: '#E5E5E5FF'},
  button: {width: '100%', height: 59, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: 14, color: theme.theme_b_color, fontWeight: theme.heavy},
}));

export type RichTextModalProps = Pick<RichTextProps, 'gotoPage'> & {
  title?: string;
  /** A text in HTML, or a ready view. */
  content: ReactNode;
  /**
   * An empty text gives the default label too.
   */
  closeText?: string;
  styles?: Overrides<keyof ReturnType<typeof richTextStyles>>;
};

export function RichTextModal({title, content, closeText, gotoPage, styles: overrides}: RichTextModalProps) {
  const styles = useStyles(richTextStyles, overrides);
  const modal = useModal();
  // The widths below follow the paddings of the styles: 80 is twice the 40 of `container`, and 120
  // adds twice the 20 of `body`. A screen of 375 gives a card of 295 and a text of 255. Whoever
  // changes these paddings has to change the numbers as well.
  const {width} = useScreen();
  useModalBackHandler();
  return (
    <Dialog title={title} maskStyle={styles.container} style={[{width: width - 80}, styles.body]}>
      {!!title && (
        <AdaptorText role="heading" style={styles.title}>
          {title}
        </AdaptorText>
      )}
      {typeof content === 'string' ? (
        <ScrollView showsVerticalScrollIndicator={false} style={styles.scroll_box}>
          <RichText html={content} width={width - 120} gotoPage={gotoPage} />
        </ScrollView>
      ) : (
        <View>{content}</View>
      )}
      <PlainButton style={styles.button} text={closeText || '知道了'} textStyle={styles.text} onPress={modal.close} />
    </Dialog>
  );
}

RichTextModal.show = (props: RichTextModalProps) => void showDialog(<RichTextModal {...props} />);
