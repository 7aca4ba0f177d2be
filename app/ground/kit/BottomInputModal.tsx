/*
 * Asks for a text in a sheet, with a box for a picture above the field where `showImageAdd` is
 * set. Text and path live in the component's state until the sheet's action closes the overlay and
 * passes both to `onConfirm`. What is still wanting is worked out anew at each render and told
 * through `Lacking` for the picture and `lacks` for the text.
 */
import Plus from 'lucide-react-native/icons/plus';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {Log} from '../shell/Log.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Field} from './Field.tsx';
import {Lacking} from './Lacking.tsx';
import {useOverlay} from './overlay.tsx';
import {FittedImage} from './pictures/FittedImage.tsx';
import {Press} from './Press.tsx';
import {Sheet, showSheet} from './Sheet.tsx';
import {Sign} from './Sign.tsx';

type InputProps = {
  title?: string;
  /** The purpose of the text. */
  secondTitle?: string;
  placeholder?: string;
  defaultText?: string;
  inputMultiline?: boolean;
  /**
   * 15 when left out. 0 lifts the limit, as `|| undefined` then sets no `maxLength`, and it hides
   * the count even with `showCount`.
   */
  inputMaxLength?: number;
  showCount?: boolean;
  showImageAdd?: boolean;
  /**
   * Counts only together with `showImageAdd`, because the check stands around the picture box.
   */
  forceImage?: boolean;
  /**
   * Blanks alone count as empty. This check comes before `faultOf`, so its words win where both
   * would object. Without it `faultOf` gets the empty text, too.
   */
  forceText?: boolean;
  /** Says why a text can't be taken: the sheet stays open with it. */
  faultOf?(text: string): string | undefined;
  /** Gives the chosen picture's path. */
  onImagePicker?(): Promise<{path: string}>;
  /** Names the act. */
  confirmText?: string;
  /** Runs once the sheet is gone. */
  onConfirm?(text: string, path: string): void;
};

/** Asks for a text, and for a picture where it is wanted. */
export function BottomInputModal(props: InputProps) {
  const {title, secondTitle, placeholder, defaultText = '', inputMultiline = false, inputMaxLength = 15} = props;
  const {
    showCount,
    showImageAdd,
    forceImage,
    forceText,
    faultOf,
    onImagePicker,
    confirmText = '完成',
    onConfirm,
  } = props;
  const overlay = useOverlay();
  // `defaultText` is read on the first render only; a later change of the prop doesn't overwrite
  // what was typed.
  const [text, setText] = useState(defaultText);
  const [path, setPath] = useState('');

  // Handed to the box only if `onImagePicker` exists, which is what the `!` below relies on.
  const pick = async () => {
    try {
      // Set only after the promise has resolved: when picking fails, the earlier picture stays.
      setPath((await onImagePicker!()).path);
    } catch {
      Log.warn('图片选择异常');
    }
  };
  const confirm = () => overlay.close(() => onConfirm?.(text, path.replace(/^file:\/\//, '')));
  return (
    <Sheet title={title} action={confirmText} onAction={confirm}>
      {secondTitle !== undefined && <AdaptorText style={styles.note}>{secondTitle}</AdaptorText>}
      {showImageAdd && (
        <Lacking words={forceImage && !path && '请添加图片'}>
          <PictureBox path={path} onPress={onImagePicker && pick} />
        </Lacking>
      )}
      <Field
        autoFocus={!showImageAdd}
        aria-label={placeholder ?? title}
        value={text}
        onChangeText={setText}
        placeholder={placeholder}
        maxLength={inputMaxLength || undefined}
        counts={showCount && inputMaxLength > 0}
        multiline={inputMultiline}
        lacks={(forceText && !text.trim() && '请填写内容') || faultOf?.(text)}
      />
    </Sheet>
  );
}

BottomInputModal.show = (props: InputProps) => showSheet(<BottomInputModal {...props} />);

/**
 * Without `onPress` it still shows its state but has nothing to do when pressed.
 */
function PictureBox({path, onPress}: {path: string; onPress?(): void}) {
  if (!path) {
    return (
      <Press aria-label="添加图片" style={styles.add} onPress={onPress}>
        <Sign icon={Plus} size={22} color={colours.faint} />
        <AdaptorText style={styles.addText}>添加图片</AdaptorText>
      </Press>
    );
  }
  // The browser hands out complete addresses, phones hand out paths.
  const uri = /^[a-z]+:/i.test(path) ? path : `file://${path}`;
  // The address is the key, so another picture mounts a new image and takes over nothing from the
  // one before.
  return (
    <Press aria-label="更换图片" style={styles.change} onPress={onPress}>
      <FittedImage key={uri} source={{uri}} resizeMode="contain" style={styles.picture} />
    </Press>
  );
}

const styles = StyleSheet.create({
  note: {fontSize: type.side, color: colours.soft},
  add: {width: 100, height: 100, alignItems: 'center', gap: 6, borderRadius: 10, backgroundColor: colours.ground},
  addText: {fontSize: type.side, color: colours.faint},
  change: {alignSelf: 'flex-start'},
  // A photo in its own size would push the field off the screen.
  picture: {maxWidth: '100%', maxHeight: 200, borderRadius: 10, backgroundColor: colours.ground},
});
