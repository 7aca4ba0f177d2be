import {useState} from 'react';
import {YaoguaAction} from '../coins/YaoguaAction.ts';
import type {MethodProps} from './MethodProps.ts';
import {formatQiguaData, LINES} from './tosses.ts';

export type CoinProps = Omit<MethodProps, 'time'> & {
  /** Hears of every toss that begins, with the number of those made before it. */
  onStart?(num: number): void;
  /** Coins that lie as they fell when the form is drawn anew. */
  yaogua?: YaoguaAction;
};

/** Six tosses of three coins, one for each line from the lowest up. The lines stand in the entry, the latest first. */
export function useTosses({value, onChange, onStart, yaogua: given}: CoinProps) {
  const [yaogua] = useState(() => given ?? new YaoguaAction());
  const data = formatQiguaData(value);
  const num = data.length;
  return {
    yaogua,
    data,
    num,
    isDone: num === LINES,
    startCoin() {
      if (num === LINES || yaogua.yaoCoin) return;
      onStart?.(num);
      yaogua.start();
    },
    stopCoin() {
      if (yaogua.yaoCoin) onChange([yaogua.stop(), ...data.map(line => line.value)].join());
    },
  };
}
