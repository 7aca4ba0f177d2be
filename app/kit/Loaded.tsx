import {type ReactNode, useEffect, useState} from 'react';
import {FailedState, LoadingState} from './States.tsx';

type LoadedProps<T> = {
  /** Must stay the same function for as long as the same thing is wanted. */
  load(): Promise<T>;
  /** What the user reads when it fails. */
  failure?: string;
  children(value: T): ReactNode;
};

type Answer<T> = {to: object; value: T} | {to: object; failed: true};

/** Shows what `load` brings; until then that it is on its way, and after a failure how to try again. */
export function Loaded<T>({load, failure = '内容没有打开，请检查网络', children}: LoadedProps<T>) {
  const [question, ask] = useState<object>({});
  const [answer, setAnswer] = useState<Answer<T>>();
  useEffect(() => {
    let wanted = true;
    const take = (next: Answer<T>) => wanted && setAnswer(next);
    load().then(
      value => take({to: question, value}),
      () => take({to: question, failed: true}),
    );
    return () => void (wanted = false);
  }, [load, question]);

  if (answer?.to !== question) return <LoadingState />;
  if ('failed' in answer) return <FailedState text={failure} onPress={() => ask({})} />;
  return children(answer.value);
}
