import {type Code, HEXAGRAMS} from './hexagrams.ts';
import {readCode} from './readCode.ts';

/** Plain lines, top line first, 1 for yang. */
type MhGua = {name: string; yaos: number[]};

export type MhGuaxiang = Record<'zhugua' | 'hugua' | 'biangua' | 'cuogua' | 'zonggua', MhGua>;

/** The plum-blossom set. Opposite and reversed are those of the main hexagram. */
export function plumBlossom(zhuguaCode: string, bianguaCode: string): MhGuaxiang {
  const main = readCode(zhuguaCode);
  return {
    zhugua: guaOf(main),
    hugua: guaOf(nuclear(main)),
    biangua: guaOf(readCode(bianguaCode)),
    cuogua: guaOf(main ^ 0b111111),
    zonggua: guaOf(Number.parseInt(linesOf(main).reverse().join(''), 2)),
  };
}

/** Lines two to four below, three to five above. */
const nuclear = (code: Code) => ((code >> 2) & 7) * 8 + ((code >> 1) & 7);

const linesOf = (code: Code) => [5, 4, 3, 2, 1, 0].map(place => (code >> place) & 1);

const guaOf = (code: Code): MhGua => ({name: HEXAGRAMS[code].name, yaos: linesOf(code)});
