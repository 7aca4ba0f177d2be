/*
 * Checks what happens to a text between typing and sending: phrases offered for it, its cut to a
 * length, and the tag that tells how much came in at once.
 */
import {expect, test} from 'vitest';
import {Suggestions} from './Suggestions.ts';
import {untagged} from '../../../service/community/question/written.ts';
import {TextInputRecorder} from './TextInputRecorder.ts';
import {fitted} from './writing.ts';

const phrases = ['世应子丑相合', '官鬼寅木持世', '父母申金化进神'];

test('what was typed last finds phrases, and gives way to the one that is chosen', () => {
  const suggestions = new Suggestions(phrases);
  // Hands over each longer beginning in turn, as an input does while somebody types.
  const type = (text: string) => {
    for (let end = 1; end <= text.length; end++) suggestions.change(text.slice(0, end));
    return suggestions.found.map(({value}) => value);
  };
  // No phrase holds 会录用。 with what follows, so the search moves on to 官鬼, and only that is
  // replaced.
  expect(type('会录用。官鬼')).toEqual(['官鬼寅木持世']);
  expect(suggestions.choose(suggestions.found[0])).toBe('会录用。官鬼寅木持世');
  expect(suggestions.found).toEqual([]);
});

test('typing in the middle replaces nothing of what stands around it', () => {
  const suggestions = new Suggestions(phrases);
  suggestions.change('先看，再看应期');
  suggestions.change('先看世应，再看应期');
  // Only signs 2 to 4 differ from the text before, so 世应 alone makes way.
  expect(suggestions.choose(suggestions.found[0])).toBe('先看世应子丑相合，再看应期');
});

test('a text that is too long loses the end of what was put in, and nothing of what stood there', () => {
  // The limit of 5 counts what stood there, too: 前 and 后 leave room for three.
  expect(fitted('前后', '前一二三四五六后', 5)).toBe('前一二三后');
  expect(fitted('', '😀'.repeat(9) + '字'.repeat(9), 4)).toBe(`${'😀'.repeat(9)}字字字字`);
});

test('the service takes off what tells how much was pasted, and gets the text as it was written', () => {
  const recorder = new TextInputRecorder();
  // The paste grows the text by 50. Cut to ten signs, it can't hold more than 10 pasted ones, and
  // a space at the end counts as no growth.
  const lengths = ['a', 'ab', 'abc', `abc${'字'.repeat(50)}`, 'abc字字字字字字字', 'abc字字字字字字字 '].map(text => {
    recorder.change(text);
    return recorder.maxLen;
  });
  expect(lengths).toEqual([1, 1, 1, 50, 10, 10]);
  const text = '😀😀😀会有消息😀😀';
  // The mark goes to a random place, so many rounds are needed to hit the emoji, whose halves must
  // stay together.
  for (let n = 0; n < 50; n++) {
    const sent = recorder.obfuscate(text);
    expect([untagged(sent), sent.isWellFormed()]).toEqual([{text, pasted: 10}, true]);
  }
});
