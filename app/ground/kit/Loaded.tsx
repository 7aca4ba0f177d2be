import {type ReactElement, type ReactNode, useEffect, useEffectEvent, useState} from 'react';
import {FailedState, LoadingState} from './States.tsx';

export type LoadedProps<T> = {
  /** Asked once, and again when the user tries again. Whoever wants another thing gives another `key`. */
  load(): Promise<T>;
  /** What the user reads when it fails. */
  failure?: string;
  /** What stands there meanwhile: grey rows of the same shape, for one. */
  waiting?: ReactElement;
  /** Draws what stands around both states, and no longer around what has come. */
  frame?(state: ReactElement): ReactElement;
  children(value: T): ReactNode;
};

/** Shows what `load` brings; until then that it is on its way, and after a failure how to try again. */
export function Loaded<T>({
  load,
  failure = '内容没有打开，请检查网络',
  waiting = <LoadingState />,
  frame = state => state,
  children,
}: LoadedProps<T>) {
  const [answer, setAnswer] = useState<{value: T} | 'failed'>();
  const ask = useEffectEvent(() =>
    load().then(
      value => setAnswer({value}),
      () => setAnswer('failed'),
    ),
  );
  useEffect(() => void (!answer && ask()), [answer]);

  if (!answer) return frame(waiting);
  if (answer === 'failed') return frame(<FailedState text={failure} onPress={() => setAnswer(undefined)} />);
  return children(answer.value);
}
