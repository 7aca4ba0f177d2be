import {type ReactElement, type ReactNode, useEffect, useEffectEvent, useState} from 'react';
import {Refused, wordsOf} from '../network/ask.ts';
import {FailedState, LoadingState} from './States.tsx';
import {useReturn} from './useReturn.ts';
import {Waits} from './Waiting.tsx';

export type LoadedProps<T> = {
  /**
   * Asked once, and again when the user tries again. To load another thing, give another `key`. With `show` it can show what the
   * phone has kept, until the service answers or says no.
   */
  load(show: (value: T) => void): Promise<T>;
  /** For what changes by itself: asks again, unnoticed, when the user comes back or a new day begins. */
  fresh?: boolean;
  /** What the user reads when it fails, and the service hasn't said why. */
  failure?: string;
  /** What stands there meanwhile: grey rows of the same shape, for one. */
  waiting?: ReactElement;
  /** Draws what stands around both states, and no longer around what has come. */
  frame?(state: ReactElement): ReactElement;
  /** Leaves the page when the service says no: asking again would only bring the same answer. */
  onLeave?(): void;
  /** `again` brings what it is now. */
  children(value: T, again: () => Promise<void>): ReactNode;
};

/** Shows what `load` brings; until then that it is on its way, and after a failure how to try again. */
export function Loaded<T>({
  load,
  fresh = false,
  failure = '内容没有打开，请检查网络',
  waiting,
  frame = state => state,
  onLeave,
  children,
}: LoadedProps<T>) {
  const [answer, setAnswer] = useState<{value: T} | {failure: string; isRefused: boolean}>();
  const ask = () =>
    load(value => setAnswer(now => now ?? {value})).then(
      value => setAnswer({value}),
      (why: unknown) => {
        const isRefused = why instanceof Refused && !why.isUnanswered;
        setAnswer(now => (now && 'value' in now && !isRefused ? now : {failure: wordsOf(why) ?? failure, isRefused}));
      },
    );
  const begin = useEffectEvent(ask);
  useEffect(() => void (!answer && begin()), [answer]);
  useReturn(() => void (fresh && answer && ask()));

  if (!answer) return frame(waiting ? <Waits>{waiting}</Waits> : <LoadingState />);
  if ('value' in answer) return children(answer.value, ask);
  const wayOn =
    answer.isRefused && onLeave ? {action: '返回', onPress: onLeave} : {onPress: () => setAnswer(undefined)};
  return frame(<FailedState text={answer.failure} {...wayOn} />);
}
