import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {type LayoutChangeEvent, Platform} from 'react-native';

const REACHED = 'a, button, input, textarea, [tabindex="0"]';

/**
 * Keys scroll only what has the focus, or holds what has it: a text without any link has to take the focus itself. `measure` hears of
 * the layout of what scrolls, `look` of each change of its content. Rows can take the place of others without another height:
 * their number tells of that.
 */
export function useKeyScrolling(rows = 0) {
  const view = useRef<HTMLElement>(null);
  const [isPlain, setPlain] = useState(false);
  const look = () => {
    if (view.current) setPlain(!view.current.querySelector(REACHED));
  };
  const lookAgain = useEffectEvent(look);
  useEffect(() => lookAgain(), [rows]);
  const measure = ({nativeEvent}: LayoutChangeEvent) => {
    if (Platform.OS !== 'web') return;
    view.current = (nativeEvent as unknown as {target: HTMLElement}).target;
    look();
  };
  return {measure, look, tabIndex: isPlain ? (0 as const) : undefined};
}
