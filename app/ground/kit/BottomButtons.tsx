import {ScrollView, type StyleProp, StyleSheet, type TextStyle, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {PlainButton} from './press/PlainButton.tsx';
import {useModal} from './overlays/KitModal.tsx';
import {type Overrides, sheet, useStyles} from './ui/theme.ts';
import {useBottomInset} from './ui/useBottomInset.ts';
import {BottomModalContainer} from './sheets/BottomModalContainer.tsx';

const RADIUS = 15;
const top = {borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS};
const bottom = {borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS};
const centred = {alignItems: 'center', justifyContent: 'center'} as const;

const buttonsStyles = sheet(theme => ({
  body: {paddingHorizontal: 15, paddingBottom: 15},
  title_container: {
    minHeight: 32,
    paddingVertical: 6,
    backgroundColor: '#fff',
    ...top,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  title: {fontSize: 12, color: theme.text_l_color, textAlign: 'center', paddingHorizontal: 20},
  button_box: {backgroundColor: '#fff', ...bottom, overflow: 'hidden'},
  button: {height: 67, paddingHorizontal: 15, ...centred, backgroundColor: '#fff'},
  firstButton: bottom,
  lastButton: top,
  text: {fontSize: 16, color: theme.text_color},
  cancelButton: {height: 62, marginTop: 15, borderRadius: RADIUS, backgroundColor: '#fff', ...centred},
  cancelText: {fontSize: 16, color: theme.text_l_color},
  fill_body: {paddingHorizontal: 0, paddingBottom: 0, backgroundColor: '#F7F7F7FF', ...top, overflow: 'hidden'},
  fill_title_box: {minHeight: 47, justifyContent: 'center'},
  fill_cancel_button: {marginTop: 10, borderRadius: 0},
}));

export type BottomButtonsProps = {
  buttons: {text: string; color?: string; textStyle?: StyleProp<TextStyle>; onPress?(): void}[];
  title?: string;
  titleNumberOfLines?: number;
  cancelText?: string;
  /** The sheet spans the whole width, without gaps. */
  fill?: boolean;
  styles?: Overrides<keyof ReturnType<typeof buttonsStyles>>;
};

/** Options in words, one below the other, and a way out. */
export function BottomButtons(props: BottomButtonsProps) {
  const {buttons, title, titleNumberOfLines = 2, cancelText = '取消', fill} = props;
  const styles = useStyles(buttonsStyles, props.styles);
  const modal = useModal();
  const inset = useBottomInset();
  const body = fill ? styles.fill_body : styles.body;
  return (
    <View style={[{flexShrink: 1}, body, !fill && {paddingBottom: Number(body.paddingBottom ?? 0) + inset}]}>
      {!!title && (
        <View style={[styles.title_container, fill && styles.fill_title_box]}>
          <AdaptorText numberOfLines={titleNumberOfLines} style={styles.title}>
            {title}
          </AdaptorText>
        </View>
      )}
      <ScrollView
        bounces={false}
        style={[{flexGrow: 0}, styles.button_box, !title && styles.lastButton, fill && square]}
      >
        {buttons.map(({text, color, textStyle, onPress}, index) => (
          <View key={`${index} ${text}`}>
            {(index > 0 || !!title) && <View style={hairline} />}
            <PlainButton
              text={text}
              textStyle={[styles.text, color ? {color} : undefined, textStyle]}
              activeOpacity={0.5}
              style={[
                styles.button,
                index === 0 && !title && styles.lastButton,
                index === buttons.length - 1 && (fill ? square : styles.firstButton),
              ]}
              onPress={() => modal.choose(onPress)}
            />
          </View>
        ))}
      </ScrollView>
      <PlainButton
        text={cancelText}
        textStyle={styles.cancelText}
        style={[styles.cancelButton, fill && [styles.fill_cancel_button, {height: 62 + inset, paddingBottom: inset}]]}
        onPress={modal.close}
      />
    </View>
  );
}

BottomButtons.show = (props: BottomButtonsProps, duration = 500) =>
  BottomModalContainer.show(<BottomButtons {...props} />, {duration});

const square = {borderBottomLeftRadius: 0, borderBottomRightRadius: 0};
const hairline = {height: StyleSheet.hairlineWidth, backgroundColor: colours.hairline};
