import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {type ReactNode, type Ref, useId, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, type TextInputProps, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Input} from './Input.tsx';
import {Press} from './Press.tsx';
import {keepsFocus} from './press/keepsFocus.ts';
import {type Lack, useLack} from './lacks.ts';
import {Sign} from './Sign.tsx';
import {growing} from './webStyle.ts';

export type FieldProps = Omit<TextInputProps, 'style' | 'value' | 'onChangeText'> & {
  ref?: Ref<TextInputInstance>;
  value: string;
  onChangeText(text: string): void;
  /** Stands above the field and names it for screen readers; without it the placeholder does. */
  label?: string;
  /** What is wrong with the text, in a sentence. */
  error?: string;
  /** What has to be written here before the page can be sent. It stands there once the user has tried, and greys the button. */
  lacks?: Lack;
  /** Tells how much of `maxLength` is used. */
  counts?: boolean;
  /** Drawn inside the field at its right end, such as a button that sends a code. */
  right?: ReactNode;
  /** The same at its left end. */
  left?: ReactNode;
  /** When a mark offers to clear the text: while the user writes, unless told otherwise. */
  clearable?: 'writing' | 'always' | 'never';
  /** A line of a form: the label stands at its left end, the text at its right one. */
  inline?: boolean;
  /** The title of a text that follows: it is written as it will be read. */
  heads?: boolean;
  /** On such a line a side note below the label. */
  note?: string;
};

/** A text input. A mark clears it. */
export const Field = observer(function Field({
  ref,
  label,
  error: fault,
  lacks,
  counts = false,
  right,
  left,
  clearable = 'writing',
  inline = false,
  heads = false,
  note,
  onFocus,
  onBlur,
  ...input
}: FieldProps) {
  const [focused, setFocused] = useState(false);
  const errorId = useId();
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => field.current!);
  const lack = useLack(lacks, () => field.current?.focus());
  const error = fault || lack;
  const {value, onChangeText, multiline, editable = true, placeholder, maxLength} = input;
  const clears = clearable === 'always' || (clearable === 'writing' && focused);
  return (
    <View>
      {!inline && (label !== undefined || counts) && (
        <View style={styles.head}>
          <AdaptorText style={styles.label}>{label}</AdaptorText>
          {counts && (
            <AdaptorText style={styles.count}>
              {value.length}/{maxLength}
            </AdaptorText>
          )}
        </View>
      )}
      <View
        style={[
          inline || heads ? styles.line : styles.field,
          focused && {borderColor: colours.accentStrong},
          !!error && styles.wrong,
        ]}
      >
        {label !== undefined && inline && (
          <View style={note !== undefined && styles.noted}>
            <AdaptorText style={styles.name}>{label}</AdaptorText>
            {note !== undefined && <AdaptorText style={styles.note}>{note}</AdaptorText>}
          </View>
        )}
        {left}
        <Input
          ref={field}
          aria-label={label ?? placeholder}
          aria-describedby={error ? errorId : undefined}
          {...input}
          style={[
            styles.input,
            inline && styles.atEnd,
            heads && styles.heading,
            note !== undefined && styles.besideNote,
            multiline && styles.multiline,
          ]}
          onFocus={event => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={event => {
            setFocused(false);
            onBlur?.(event);
          }}
        />
        {clears && editable && !multiline && value !== '' && (
          <Press
            {...keepsFocus}
            aria-label="清空"
            // It goes away with the focus. Keys clear a text without it.
            tabIndex={-1}
            style={inline ? styles.clearAtEnd : styles.clear}
            onPress={() => onChangeText('')}
          >
            <Sign icon={X} size={16} color={colours.faint} />
          </Press>
        )}
        {right}
      </View>
      {!!error && (
        <AdaptorText
          id={errorId}
          role="alert"
          style={[styles.error, inline && styles.errorAtEnd, heads && styles.errorBelowHeading]}
        >
          {error}
        </AdaptorText>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  head: {flexDirection: 'row', justifyContent: 'space-between', marginBottom: 6},
  label: {fontSize: type.side, color: colours.soft},
  count: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: space.row,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: colours.ground,
    backgroundColor: colours.ground,
  },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: space.row,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
  },
  name: {fontSize: type.body, color: colours.ink},
  noted: {flexShrink: 1, paddingVertical: 10},
  note: {marginTop: 2, fontSize: type.side, lineHeight: 18, color: colours.faint},
  besideNote: {minWidth: 56},
  wrong: {borderColor: colours.red},
  input: {
    flex: 1,
    alignSelf: 'stretch',
    paddingHorizontal: 14,
  },
  // On phones it would grow with its text, out of a sheet and off the screen.
  multiline: {minHeight: 96, maxHeight: 160, paddingVertical: 12, textAlignVertical: 'top', ...growing},
  atEnd: {fontSize: type.text, paddingHorizontal: 0, marginLeft: 12, textAlign: 'right'},
  heading: {paddingHorizontal: 0, fontSize: type.title, fontWeight: '600'},
  clear: {alignItems: 'center'},
  clearAtEnd: {alignItems: 'flex-end', minWidth: 28},
  error: {fontSize: type.side, color: colours.red, marginTop: 6, marginHorizontal: 14},
  errorBelowHeading: {marginHorizontal: 0},
  errorAtEnd: {marginHorizontal: 0, marginBottom: 10, textAlign: 'right'},
});
