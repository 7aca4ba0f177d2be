import {View} from 'react-native';
import type {LyFigure} from '../../../almanac/liuyao/castLiuyao.ts';
import {colours} from '../../ground/skins/look.ts';
import {Yao} from './Yao.tsx';

type Props = {
  lines: LyFigure['lines'];
  width?: number;
  /** Nothing about it asks for attention any more. */
  quiet?: boolean;
};

/** The six lines of a chart as a small sign: what moves is red. */
export function Hexagram({lines, width = 28, quiet = false}: Props) {
  const height = Math.max(2, Math.round(width / 9));
  const still = quiet ? colours.soft : colours.ink;
  return (
    <View aria-hidden style={{gap: Math.max(1, Math.round(width / 12))}}>
      {lines.map((line, index) => (
        <Yao key={index} yang={line % 2 === 1} width={width} height={height} color={line > 1 ? colours.red : still} />
      ))}
    </View>
  );
}
