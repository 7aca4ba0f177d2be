import {useEffect, useEffectEvent, useState} from 'react';
import type {StyleProp, TextStyle} from 'react-native';
import {AdaptorText} from './AdaptorText.tsx';

type Props = {
  /** In milliseconds. */
  until: number;
  /** Puts the time into another sentence: `left => left + ' 后自动转为公开悬赏'`. */
  children?(left: string): string;
  /** Runs once, also when the time was over before. */
  onEnd?(): void;
  style?: StyleProp<TextStyle>;
};

const SECOND = 1000;
const HOUR = 3600;

/** 2 天 21 小时, 5:12:09, 42:10: beyond a day nobody counts seconds. */
export function timeLeftText(milliseconds: number) {
  const seconds = Math.max(0, Math.ceil(milliseconds / SECOND));
  const hours = Math.floor(seconds / HOUR);
  if (hours >= 24) return `${Math.floor(hours / 24)} 天 ${hours % 24} 小时`;
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60].map(part => String(part).padStart(2, '0'));
  return [...(hours ? [hours] : []), ...parts].join(':');
}

const sentence = (left: string) => `剩 ${left}`;

/** How long something still runs, told anew each second. */
export function TimeLeft({until, children = sentence, onEnd, style}: Props) {
  const [left, setLeft] = useState(() => until - Date.now());
  const end = useEffectEvent(() => onEnd?.());
  useEffect(() => {
    const tick = () => {
      const now = until - Date.now();
      setLeft(now);
      if (now > 0) return;
      clearInterval(timer);
      end();
    };
    const timer = setInterval(tick, SECOND);
    tick();
    return () => clearInterval(timer);
  }, [until]);
  return (
    <AdaptorText style={[{fontVariant: ['tabular-nums']}, style]}>
      {left > 0 ? children(timeLeftText(left)) : '已结束'}
    </AdaptorText>
  );
}
