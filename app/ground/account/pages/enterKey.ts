import type {TextInputInstance, TextInputProps} from 'react-native';

/** What the keyboard's own key says and does in a field. */
export type EnterKey = Pick<TextInputProps, 'enterKeyHint' | 'submitBehavior' | 'onSubmitEditing'>;

/** Goes on to the next field, and the keyboard stays. */
export const leadsTo = (next: () => TextInputInstance | null | undefined): EnterKey => ({
  enterKeyHint: 'next',
  submitBehavior: 'submit',
  onSubmitEditing: () => next()?.focus(),
});

/** The last field of a form sends it. */
export const sends = (send: () => void): EnterKey => ({enterKeyHint: 'go', onSubmitEditing: send});
