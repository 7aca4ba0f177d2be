import {Field} from '../../../ground/kit/Field.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import type {MethodProps} from './MethodProps.ts';

/** A word, whose strokes are counted. */
export const HanziQigua = ({value, onChange, error, children}: MethodProps) => (
  <>
    <Field
      label="写下最先想到的字或词"
      placeholder={t('bus.qigua.lyQigua.hanziInput')}
      returnKeyType="done"
      maxLength={10}
      value={value}
      onChangeText={onChange}
      error={error}
    />
    {children}
  </>
);
