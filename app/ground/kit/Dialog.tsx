import X from 'lucide-react-native/icons/x';
import {isValidElement, type ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {useOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';
import {evenLines, wholeParts} from './webStyle.ts';

type DialogButton = {
  text: string;
  /** Runs when the dialog is gone: it may open the next one. */
  onPress?(): unknown;
  /** For acts that can't be taken back. */
  danger?: boolean;
};

export type DialogProps = {
  title?: string;
  /** A sentence, or a view 252 wide. */
  message?: ReactNode;
  /** For a message of several paragraphs. */
  textAlign?: 'left' | 'center';
  /** Above the title. */
  picture?: ReactNode;
  /** The way out first, the act last. All of them close the dialog. */
  buttons: readonly DialogButton[];
  /** Draws a mark in the corner that only closes. */
  closable?: boolean;
};

/** The card of every dialog. It stands in an overlay. */
export function Dialog({title, message, textAlign = 'center', picture, buttons, closable = false}: DialogProps) {
  const overlay = useOverlay();
  const stacked = buttons.length > 2;
  return (
    <View
      role="alertdialog"
      aria-label={readable(title || (typeof message === 'string' ? message : undefined))}
      style={styles.card}
    >
      <ScrollView style={styles.scroll} bounces={false} contentContainerStyle={styles.head}>
        {picture}
        {!!title && (
          <AdaptorText role="heading" style={styles.title}>
            {title}
          </AdaptorText>
        )}
        {isValidElement(message)
          ? message
          : !!message && (
              <AdaptorText style={[styles.message, {textAlign}, typeof message === 'string' && wholeParts(message)]}>
                {message}
              </AdaptorText>
            )}
      </ScrollView>
      <View style={!stacked && styles.row}>
        {buttons.map(({text, onPress, danger}, index) => (
          <Press
            // Two buttons may say the same.
            key={index}
            style={[styles.button, !stacked && styles.beside, !stacked && index > 0 && styles.second]}
            pressedStyle={styles.pressed}
            onPress={() => overlay.close(onPress)}
          >
            <AdaptorText
              style={[
                styles.text,
                (index > 0 || buttons.length === 1) && {fontWeight: '600', color: colours.accentStrong},
                danger && styles.danger,
              ]}
            >
              {text}
            </AdaptorText>
          </Press>
        ))}
      </View>
      {closable && (
        <Press aria-label="关闭" style={styles.close} onPress={() => overlay.close()}>
          <Sign icon={X} color={colours.faint} />
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 300,
    maxWidth: '100%',
    flexShrink: 1,
    alignSelf: 'center',
    borderRadius: 14,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  // A long message scrolls: the buttons stay within reach.
  scroll: {flexGrow: 0, flexShrink: 1},
  head: {alignItems: 'center', gap: 6, paddingHorizontal: 24, paddingTop: 22, paddingBottom: 20},
  title: {fontSize: type.bar, lineHeight: 24, fontWeight: '600', color: colours.ink, textAlign: 'center', ...evenLines},
  message: {alignSelf: 'stretch', fontSize: type.text, lineHeight: 23, color: colours.soft, ...evenLines},
  row: {flexDirection: 'row'},
  button: {
    minHeight: 48,
    alignItems: 'center',
    paddingHorizontal: 8,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: colours.hairline,
  },
  beside: {flex: 1},
  second: {borderLeftWidth: 1},
  pressed: {backgroundColor: colours.ground},
  text: {fontSize: type.body, color: colours.soft, textAlign: 'center', ...evenLines},
  danger: {color: colours.red},
  close: {position: 'absolute', top: 0, right: 0, width: space.touch, alignItems: 'center'},
});
