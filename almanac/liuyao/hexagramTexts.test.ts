import {expect, test} from 'vitest';
import {HEXAGRAMS} from './hexagrams.ts';
import {HEXAGRAM_TEXTS} from './hexagramTexts.ts';

/** 初九, 六二, 上六: the place and the kind of a line stand in its name, from the bottom up. */
const namesOf = (code: number) =>
  [...'初二三四五上'].map((place, at) => {
    const kind = (code >> at) & 1 ? '九' : '六';
    return at === 0 || at === 5 ? place + kind : kind + place;
  });

test('each hexagram has its own texts: they name the lines that it has', () => {
  const wrong = HEXAGRAMS.filter(({code, name}) => {
    const [, ...lines] = HEXAGRAM_TEXTS[name] ?? [];
    const written = lines.map(([text]) => text.slice(0, 2));
    const more = code === 0 ? ['用六'] : code === 63 ? ['用九'] : [];
    return written.join() !== [...namesOf(code), ...more].join();
  });
  expect(wrong.map(({name}) => name)).toEqual([]);
});
