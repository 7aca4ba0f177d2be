import {useState} from 'react';
import {YaoguaAction} from '../coins/YaoguaAction.ts';
import type {MethodProps} from './MethodProps.ts';
import {formatQiguaData, LINES} from './tosses.ts';

export type CoinProps = Omit<MethodProps, 'time'> & {
  /** Hears of every toss that begins, with the number of those made before it. */
  onStart?(num: number): void;
};

/** Six tosses of three coins, one for each line from the lowest up. The lines stand in the entry, the latest first. */
export function useTosses({value, onChange, onStart}: CoinProps) {
  const [yaogua] = useState(() => new YaoguaAction());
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
