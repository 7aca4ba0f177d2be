import {View} from 'react-native';
import type {LyFigure} from '../../../almanac/liuyao/castLiuyao.ts';
import {colours} from '../../ground/skins/look.ts';
import {Yao} from './Yao.tsx';

type Props = {
  lines: LyFigure['lines'];
  /** Nothing about it asks for attention any more. */
  quiet?: boolean;
};

/** The six lines of a chart as a small sign: what moves is red. */
export function Hexagram({lines, quiet = false}: Props) {
  const still = quiet ? colours.soft : colours.ink;
  return (
    <View aria-hidden style={{gap: 2}}>
      {lines.map((line, index) => (
        <Yao key={index} yang={line % 2 === 1} width={28} height={3} color={line > 1 ? colours.red : still} />
      ))}
    </View>
  );
}
