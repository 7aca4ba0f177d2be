import {type RefObject, useState} from 'react';
import {Platform, type ScrollViewInstance} from 'react-native';

const REACHED = 'a, button, input, textarea, [tabindex="0"]';

/** Keys scroll only what has the focus, or holds what has it. A text without any link has to take the focus itself. */
export function useKeyScrolling(view: RefObject<ScrollViewInstance | null>) {
  const [isPlain, setPlain] = useState(false);
  if (Platform.OS !== 'web') return {};
  const look = () => {
    const element = view.current?.getScrollableNode() as unknown as HTMLElement | undefined;
    setPlain(element?.querySelector(REACHED) === null);
  };
  return {onContentSizeChange: look, tabIndex: isPlain ? (0 as const) : undefined};
}
