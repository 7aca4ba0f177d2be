import {Field} from '../../../ground/kit/Field.tsx';
import type {MethodProps} from './MethodProps.ts';

/** One number. */
export const SingularQigua = ({value, onChange, error, children}: MethodProps) => (
  <>
    <Field
      label="随意写下一个数"
      placeholder="例如 368"
      inputMode="numeric"
      maxLength={12}
      value={value}
      onChangeText={onChange}
      error={error}
    />
    {children}
  </>
);
