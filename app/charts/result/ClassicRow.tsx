import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {lazyPage} from '../../ground/shell/pages.ts';
import type {Guaxiang} from './guaxiang/LyGuaxiangVm.ts';

/** The texts of all hexagrams weigh more than the page: they come when somebody wants to read them. */
const Classic = lazyPage(() => import('./Classic.tsx'), 'Classic');
const HexagramTexts = lazyPage<'HexagramTexts', {name: string}>(() => import('./Classic.tsx'), 'HexagramTexts');

/** Leads to what the classic says of a chart's hexagrams. */
export function ClassicRow({guaxiang}: {guaxiang: Guaxiang}) {
  const {zhugua} = guaxiang;
  if (!zhugua) return null;
  const open = () =>
    showSheet(
      <Sheet title="卦辞与爻辞" choices flush={false}>
        <Classic guaxiang={guaxiang} />
      </Sheet>,
    );
  return <Row title="卦辞与爻辞" value={zhugua.name} onPress={open} />;
}

/** The same of one hexagram alone. */
export const showHexagramTexts = (name: string) =>
  showSheet(
    <Sheet title="卦辞与爻辞" choices flush={false}>
      <HexagramTexts name={name} />
    </Sheet>,
  );
