import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {type ReactNode, type Ref, useId, useState} from 'react';
import {StyleSheet, TextInput, type TextInputInstance, type TextInputProps, View} from 'react-native';
import {adapterSize} from '../shell/scaling.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

export type FieldProps = Omit<TextInputProps, 'style' | 'value' | 'onChangeText'> & {
  ref?: Ref<TextInputInstance>;
  value: string;
  onChangeText(text: string): void;
  label?: string;
  /** What is wrong with the text, in a sentence. */
  error?: string;
  /** Drawn inside the field at its right end, such as a button that sends a code. */
  right?: ReactNode;
};

/** A text input. While the user writes, a mark clears it. */
export const Field = observer(function Field({ref, label, error, right, onFocus, onBlur, ...input}: FieldProps) {
  const [focused, setFocused] = useState(false);
  const errorId = useId();
  const {value, onChangeText, multiline, editable = true, placeholder} = input;
  return (
    <View>
      {label !== undefined && <AdaptorText style={styles.label}>{label}</AdaptorText>}
      <View style={[styles.field, focused && styles.focused, !!error && styles.wrong]}>
        <TextInput
          ref={ref}
          aria-label={label ?? placeholder}
          aria-describedby={error ? errorId : undefined}
          allowFontScaling={false}
          placeholderTextColor="#A6ACB5"
          {...input}
          style={[styles.input, multiline && styles.multiline, {fontSize: adapterSize(type.text)}]}
          onFocus={event => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={event => {
            setFocused(false);
            onBlur?.(event);
          }}
        />
        {focused && editable && !multiline && value !== '' && (
          <Press {...keepsFocus} aria-label="清空" style={styles.clear} onPress={() => onChangeText('')}>
            <Sign icon={X} size={16} color={colours.faint} />
          </Press>
        )}
        {right}
      </View>
      {!!error && (
        <AdaptorText id={errorId} role="alert" style={styles.error}>
          {error}
        </AdaptorText>
      )}
    </View>
  );
});

/** A browser would take the focus from the input, and the mark away with it, before the press ends. */
const keepsFocus: object = {onMouseDown: (event: Event) => event.preventDefault()};

const styles = StyleSheet.create({
  label: {fontSize: type.side, color: colours.soft, marginBottom: 6},
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: space.row,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: colours.ground,
    backgroundColor: colours.ground,
  },
  focused: {borderColor: colours.accent},
  wrong: {borderColor: colours.red},
  input: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingHorizontal: 14,
    color: colours.ink,
    // The field around it shows the focus. Browsers heed the width only of an outline that has a style.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  multiline: {minHeight: 96, paddingVertical: 12, textAlignVertical: 'top'},
  clear: {alignItems: 'center'},
  error: {fontSize: type.side, color: colours.red, marginTop: 6, marginHorizontal: 14},
});
