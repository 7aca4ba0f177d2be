import {observer} from 'mobx-react-lite';
import {useEffect, useRef} from 'react';
import type {TextInputInstance} from 'react-native';
import type {CheckedForm} from './CheckedForm.ts';
import {Field, type FieldProps} from './Field.tsx';

type Props = Omit<FieldProps, 'ref' | 'value' | 'onChangeText' | 'error'> & {
  form: CheckedForm<any>;
  /** The service's name for the field. */
  name: string;
};

/** A text field of a `CheckedForm`. When something is found wrong with it, it comes into view. */
export const CheckedField = observer(function CheckedField({form, name, ...field}: Props) {
  const input = useRef<TextInputInstance>(null);
  const error = form.faults[name];
  useEffect(() => {
    form.fields.add(name);
    return () => void form.fields.delete(name);
  }, [form, name]);
  useEffect(() => void (error && input.current?.focus()), [error]);
  return (
    <Field
      ref={input}
      value={form.values[name]}
      onChangeText={text => form.set({[name]: text})}
      error={error}
      {...field}
    />
  );
});
