import {useState} from 'react';

/** A failure is about what was sent, and goes as soon as something else stands there. */
export function useFailure(...typed: readonly string[]) {
  const [failure, setFailure] = useState({text: '', of: ''});
  const of = JSON.stringify(typed);
  return [failure.of === of ? failure.text : '', (text: string) => setFailure({text, of})] as const;
}
