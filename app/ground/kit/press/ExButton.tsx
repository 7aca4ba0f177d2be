/*
 * Draws up to three cells inside one lockable button, so that a press on any of them is the same
 * press. The cells share one set of props, and the skin supplies the row's style unless the page
 * brings its own.
 */
import {type Ref, useState} from 'react';
import {type StyleProp, View, type ViewStyle} from 'react-native';
import {getStyle} from '../../skins/index.ts';
import {AutoLockButton} from '../AutoLockButton.tsx';
import {ImgButton, type ImgButtonProps} from './ImgButton.tsx';
import {TextButton, type TextButtonProps} from './TextButton.tsx';

type Props = ImgButtonProps &
  TextButtonProps & {
    ref?: Ref<AutoLockButton>;
    onPress(): void;
    disabled?: boolean;
    /** Which of its three cells it shows. */
    left?: boolean;
    /**
     * Only switches the cell on; the words come from `textValue`, which names the button for
     * screen readers when this cell is off and no label is given.
     */
    text?: boolean;
    right?: boolean;
    exStyle?: StyleProp<ViewStyle>;
    'aria-label'?: string;
  };

/** A skinned row of picture, text and picture. After a press it stays disabled until its page calls `setDisabled(false)`. */
export function ExButton({ref, onPress, disabled, left, text, right, exStyle, 'aria-label': label, ...cells}: Props) {
  const [skin] = useState(() => getStyle('exButtonStyle'));
  // A given `exStyle` replaces the skin's style entirely, without merging, and applies to both the
  // outer and the inner row.
  const row = exStyle ?? skin.exStyle;
  return (
    <View style={row}>
      <AutoLockButton
        ref={ref}
        mode={AutoLockButton.mode.lock}
        disabled={disabled}
        aria-label={label ?? (text ? undefined : cells.textValue)}
        reach={2}
        style={{flex: 1}}
        onPress={() => onPress()}
      >
        <View style={row}>
          {left && <ImgButton type="left" {...cells} />}
          {text && <TextButton {...cells} />}
          {right && <ImgButton type="right" {...cells} />}
        </View>
      </AutoLockButton>
    </View>
  );
}
