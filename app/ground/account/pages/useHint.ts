import {useEffect, useRef, useState} from 'react';

/** The press that ends the writing comes first: nothing may move under the finger. */
const SETTLE = 250;

/**
 * Says what is wrong with a text once the user has left its field, until they change it. `tried` is a text with which they wanted
 * to go on already: there even a field that was left empty has to say so.
 */
export function useHint(value: string, findFault: (value: string) => string | undefined, tried?: string) {
  const [left, setLeft] = useState('');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const isDone = value === tried || (value !== '' && value === left);
  return {
    hint: isDone ? findFault(value) : undefined,
    onBlur() {
      timer.current = setTimeout(() => setLeft(value), SETTLE);
    },
  };
}
