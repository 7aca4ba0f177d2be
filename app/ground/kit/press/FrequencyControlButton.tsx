import {useState} from 'react';
import type {GestureResponderEvent} from 'react-native';
import {Log} from '../../shell/Log.ts';
import {Press, type PressProps} from '../Press.tsx';

export type FrequencyControlProps = Omit<PressProps, 'onPress'> & {
  onPress?(event: GestureResponderEvent): void;
  /** False lets every press through. */
  frequentEnable?: boolean;
  /** Milliseconds after an accepted press in which further ones are dropped; taken when the control is first drawn. */
  interval?: number;
  /** What the user is told, once for each run of fast presses, or what happens instead. */
  onFrequent?: string | (() => void);
};

/** Drops presses that come too fast. */
class PressRate {
  private accepted = -Infinity;
  private warned = false;
  private readonly interval: number;

  constructor(interval?: number) {
    this.interval = interval || 1000;
  }

  /** Whether this press counts. Of a run of dropped ones the first is answered with `warn`. */
  take(warn: () => void) {
    // Not the time of day: a clock that is set back would lock the button for as long.
    const now = performance.now();
    if (now - this.accepted >= this.interval) {
      this.accepted = now;
      this.warned = false;
      return true;
    }
    if (!this.warned) warn();
    this.warned = true;
    return false;
  }
}

export function FrequencyControlButton({
  onPress,
  frequentEnable = true,
  interval,
  onFrequent = '你当前点击过快',
  ...rest
}: FrequencyControlProps) {
  const [rate] = useState(() => new PressRate(interval));
  const warn = () => (typeof onFrequent === 'string' ? Log.warn(onFrequent) : onFrequent());
  return (
    <Press
      {...rest}
      onPress={event => {
        if (!frequentEnable || rate.take(warn)) onPress?.(event);
      }}
    />
  );
}
