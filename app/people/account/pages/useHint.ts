import {useEffect, useRef, useState} from 'react';

/** The press that ends the writing comes first: nothing may move under the finger. */
const SETTLE = 250;

/** Says what is wrong with a text once the user has left its field, until they change it. */
export function useHint(value: string, findFault: (value: string) => string | undefined) {
  const [left, setLeft] = useState('');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    hint: value !== '' && value === left ? findFault(value) : undefined,
    onBlur() {
      timer.current = setTimeout(() => setLeft(value), SETTLE);
    },
  };
}
