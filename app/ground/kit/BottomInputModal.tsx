import {useState} from 'react';
import {ScrollView, View} from 'react-native';
import {Log} from '../shell/Log.ts';
import {useScreen} from '../shell/screen.ts';
import {colours} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Input} from './Input.tsx';
import {BottomModalContainer} from './sheets/BottomModalContainer.tsx';
import {SheetBody} from './sheets/SheetBody.tsx';
import {PlainButton} from './press/PlainButton.tsx';
import {Icon} from './ui/Icon.tsx';
import {IconSource} from './ui/IconSource.tsx';
import {Image} from './ui/Image.tsx';
import {useModal} from './overlays/KitModal.tsx';
import {getHexWithAlpha, type Overrides, sheet, useStyles, useTheme} from './ui/theme.ts';

const WRONG = '#FF334B';

const inputStyles = sheet(theme => ({
  body: {backgroundColor: '#fff', borderTopLeftRadius: 15, borderTopRightRadius: 15, paddingTop: 25, paddingBottom: 20},
  image_box: {
    width: 100,
    height: 100,
    borderRadius: 5,
    marginBottom: 20,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F7F7F7',
  },
  add_icon: {width: 16, height: 16, tintColor: theme.text_l_color},
  add_text: {position: 'absolute', bottom: 12, fontSize: 12, color: theme.text_l_color},
  title_box: {alignItems: 'center', paddingHorizontal: 35, marginBottom: 16},
  title: {fontSize: 17, fontWeight: theme.bold, color: theme.text_color},
  second_title: {fontSize: 12, color: '#B3B3B3', marginTop: 4},
  line_box: {
    height: 30,
    marginHorizontal: 35,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: '#F0F0F0',
  },
  area_box: {marginHorizontal: 25, padding: 15, borderRadius: 10, backgroundColor: '#FAFAFA'},
  input: {fontSize: 15, color: theme.text_color, padding: 0},
  count: {fontSize: 12, color: theme.text_l_color},
  buttons: {flexDirection: 'row', gap: 20, marginTop: 24, marginHorizontal: 30},
  button: {flex: 1},
}));

export type InputProps = {
  title?: string;
  secondTitle?: string;
  placeholder?: string;
  defaultText?: string;
  inputMultiline?: boolean;
  inputMaxLength?: number;
  showCount?: boolean;
  showImageAdd?: boolean;
  forceImage?: boolean;
  forceText?: boolean;
  /** Gives the chosen picture's path. */
  onImagePicker?(): Promise<{path: string}>;
  /** Both run once the sheet is gone. */
  onConfirm?(text: string, path: string): void;
  onCancel?(): void;
  cancelText?: string;
  confirmText?: string;
  styles?: Overrides<keyof ReturnType<typeof inputStyles>>;
};

/** Asks for a text, and for a picture where it is wanted. */
export function BottomInputModal(props: InputProps) {
  const {title, secondTitle, placeholder, defaultText = '', inputMultiline = false, inputMaxLength = 15} = props;
  const {showCount, showImageAdd, forceImage, forceText, onImagePicker, onConfirm, onCancel} = props;
  const {cancelText = '取消', confirmText = '完成'} = props;
  const styles = useStyles(inputStyles, props.styles);
  const {theme_color} = useTheme();
  const modal = useModal();
  const [text, setText] = useState(defaultText);
  const [path, setPath] = useState('');
  const [imageMissing, setImageMissing] = useState(false);
  const [textMissing, setTextMissing] = useState(false);

  const pick = async () => {
    try {
      const picked = await onImagePicker!();
      setPath(picked.path);
      setImageMissing(false);
    } catch {
      Log.warn('图片选择异常');
    }
  };
  const confirm = () => {
    const noImage = !!forceImage && !path;
    const noText = !!forceText && !text;
    setImageMissing(noImage);
    setTextMissing(noText);
    if (!noImage && !noText) modal.choose(() => onConfirm?.(text, path.replace(/^file:\/\//, '')));
  };

  const full = text.length === inputMaxLength && {color: WRONG};
  const input = (
    <Input
      aria-label={placeholder ?? title}
      value={text}
      onChangeText={typed => {
        setText(typed);
        setTextMissing(false);
      }}
      placeholder={placeholder}
      placeholderTextColor={textMissing ? WRONG : '#ccc'}
      selectionColor={getHexWithAlpha(theme_color, 0.1)}
      cursorColor={theme_color}
      maxLength={inputMaxLength || undefined}
      multiline={inputMultiline}
      style={[
        styles.input,
        inputMultiline ? {height: 110, lineHeight: 20, textAlignVertical: 'top'} : {flex: 1, height: 30},
      ]}
    />
  );
  return (
    <SheetBody style={styles.body}>
      {/* On a small phone the keyboard leaves little room: the buttons stay within reach. */}
      <ScrollView style={{flexGrow: 0}} bounces={false} keyboardShouldPersistTaps="handled">
        {showImageAdd && (
          <PictureBox path={path} missing={imageMissing} onPress={onImagePicker && pick} styles={styles} />
        )}
        <View style={[styles.title_box, !!secondTitle && {alignItems: 'flex-start'}]}>
          <AdaptorText role="heading" style={styles.title}>
            {title}
          </AdaptorText>
          {!!secondTitle && <AdaptorText style={styles.second_title}>{secondTitle}</AdaptorText>}
        </View>
        {inputMultiline ? (
          <View style={styles.area_box}>
            {input}
            <View style={{minHeight: 16, flexDirection: 'row', justifyContent: 'flex-end'}}>
              {showCount && (
                <AdaptorText style={styles.count}>
                  <AdaptorText style={[styles.count, full]}>{text.length}</AdaptorText>/{inputMaxLength}字
                </AdaptorText>
              )}
            </View>
          </View>
        ) : (
          <View style={styles.line_box}>
            {input}
            {showCount && !!inputMaxLength && (
              <AdaptorText style={styles.count}>
                <AdaptorText style={[styles.count, full]}>{inputMaxLength - text.length}</AdaptorText>字
              </AdaptorText>
            )}
          </View>
        )}
      </ScrollView>
      <View style={styles.buttons}>
        <PlainButton
          fill="contained"
          status="completed"
          rounded
          height={40}
          text={cancelText}
          style={[styles.button, {backgroundColor: '#f7f7f7'}]}
          onPress={() => modal.choose(onCancel)}
        />
        <PlainButton
          fill="contained"
          status="inverted"
          rounded
          height={40}
          text={confirmText}
          frequencyEnable={false}
          style={styles.button}
          onPress={confirm}
        />
      </View>
    </SheetBody>
  );
}

BottomInputModal.show = (props: InputProps, duration = 500) =>
  BottomModalContainer.show(<BottomInputModal {...props} />, {duration});

type PictureProps = {path: string; missing: boolean; onPress?(): void; styles: ReturnType<typeof inputStyles>};

function PictureBox({path, missing, onPress, styles}: PictureProps) {
  const {width} = useScreen();
  const wrong = missing && {color: WRONG, tintColor: WRONG};
  if (!path) {
    return (
      <PlainButton aria-label="添加图片" style={styles.image_box} onPress={onPress}>
        <Icon source={IconSource.add} style={[styles.add_icon, wrong]} />
        <AdaptorText style={[styles.add_text, missing && {color: WRONG}]}>添加图片</AdaptorText>
      </PlainButton>
    );
  }
  // The browser hands out complete addresses, phones hand out paths.
  const uri = /^[a-z]+:/i.test(path) ? path : `file://${path}`;
  return (
    <PlainButton aria-label="更换图片" style={{alignSelf: 'center', marginBottom: 20}} onPress={onPress}>
      <Image
        key={uri}
        source={{uri}}
        resizeMode="contain"
        // A photo in its own size would push the buttons off the screen.
        style={{maxWidth: width - 70, maxHeight: 200, borderRadius: 5, backgroundColor: colours.ground}}
      />
    </PlainButton>
  );
}
