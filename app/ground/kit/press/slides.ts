import {Platform} from 'react-native';

const KEYS: Record<string, number> = {ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1, PageDown: -5, PageUp: 5};

/** A slider that keyboards and screen readers can move, too, step by step. `done` is the enter key, or a press of the reader's user. */
export const slides = (move: (steps: number) => void, done?: () => void): object => ({
  accessible: true,
  role: 'slider',
  accessibilityActions: [{name: 'increment'}, {name: 'decrement'}, ...(done ? [{name: 'activate'}] : [])],
  onAccessibilityAction({nativeEvent: {actionName}}: {nativeEvent: {actionName: string}}) {
    if (actionName === 'activate') done?.();
    else move(actionName === 'increment' ? 1 : -1);
  },
  ...(Platform.OS === 'web' && {
    tabIndex: 0,
    onKeyDown(event: React.KeyboardEvent) {
      const isDone = done && (event.key === 'Enter' || event.key === ' ');
      if (!isDone && !(event.key in KEYS)) return;
      event.preventDefault();
      if (isDone) done();
      else move(KEYS[event.key]);
    },
  }),
});
