import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent} from 'react';
import type {StyleProp, TextStyle} from 'react-native';
import {now} from '../shell/clock.ts';
import {colours} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';

type Props = {
  /** In milliseconds. */
  until: number;
  /** Puts the time into another sentence: `left => left + '后自动转为公开悬赏'`. */
  children?(left: string): string;
  /** In words and to the minute, red in the last hour: for lists, where running seconds would distract. */
  calm?: boolean;
  /** Runs once, also when the time was over before. */
  onEnd?(): void;
  style?: StyleProp<TextStyle>;
};

const SECOND = 1000;
const HOUR = 3600;

/** Without a part that is nothing: 3 天 rather than 3 天 0 小时. */
const inWords = (many: number, unit: string, few: number, part: string) =>
  few ? `${many} ${unit} ${few} ${part}` : `${many} ${unit}`;

/** 2 天 21 小时, 5:12:09, 42:10: beyond a day nobody counts seconds. */
export function timeLeftText(milliseconds: number) {
  const seconds = Math.max(0, Math.ceil(milliseconds / SECOND));
  const hours = Math.floor(seconds / HOUR);
  if (hours >= 24) return inWords(Math.floor(hours / 24), '天', hours % 24, '小时');
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60].map(part => String(part).padStart(2, '0'));
  return [...(hours ? [hours] : []), ...parts].join(':');
}

/** 3 天, 36 小时, 90 分钟: short in every language. */
export function calmTimeLeftText(milliseconds: number) {
  const minutes = Math.max(1, Math.ceil(milliseconds / (60 * SECOND)));
  // What has just begun to run for 3 days doesn't have two a minute later.
  const hours = minutes < 120 ? 0 : Math.round(minutes / 60);
  if (hours >= 48) return `${Math.floor(hours / 24)} 天`;
  return hours ? `${hours} 小时` : `${minutes} 分钟`;
}

const sentence = (left: string) => `剩 ${left}`;

/** How long something still runs, told anew each second. */
export const TimeLeft = observer(function TimeLeft({until, children = sentence, calm = false, onEnd, style}: Props) {
  const left = until - now('second');
  const isOver = left <= 0;
  const end = useEffectEvent(() => onEnd?.());
  useEffect(() => void (isOver && end()), [isOver, until]);
  const isSoon = calm && !isOver && left < HOUR * SECOND;
  return (
    <AdaptorText style={[{fontVariant: ['tabular-nums']}, style, isSoon && {color: colours.red}]}>
      {isOver ? '已结束' : children((calm ? calmTimeLeftText : timeLeftText)(left))}
    </AdaptorText>
  );
});
