import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import type {Word} from '../../ground/kit/Words.tsx';
import {loadTexts} from '../../ground/shell/languages/phrases.ts';
import {lazyPage} from '../../ground/shell/pages.ts';
import type {Guaxiang} from './guaxiang/LyGuaxiangVm.ts';

/** The texts of all hexagrams weigh more than the page: they come when somebody wants to read them. */
const load = async () => {
  const [texts] = await Promise.all([import('./Classic.tsx'), loadTexts('classics')]);
  return texts;
};
const Classic = lazyPage(load, 'Classic');
const HexagramTexts = lazyPage<'HexagramTexts', {name: string}>(load, 'HexagramTexts');

/** The classic's words on a chart's hexagrams. */
export function classicTexts(guaxiang: Guaxiang): Word | undefined {
  if (!guaxiang.zhugua) return undefined;
  const onPress = () =>
    showSheet(
      <Sheet title="卦辞与爻辞" choices flush={false}>
        <Classic guaxiang={guaxiang} />
      </Sheet>,
    );
  return {text: '卦辞与爻辞', onPress};
}

/** The same of one hexagram alone. */
export const showHexagramTexts = (name: string) =>
  showSheet(
    <Sheet title="卦辞与爻辞" choices flush={false}>
      <HexagramTexts name={name} />
    </Sheet>,
  );
