/*
 * Looks up words in the dictionary and lists the hits, each leading to its entry. The words are
 * read once, on mount, so another text needs a new key.
 */
import {useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {type DictionaryWord, LyDictionarySearchVm} from '../paipan/index.ts';

const row = ({id, word}: DictionaryWord) => <Row title={word} onPress={() => LyDictionarySearchVm.goDictionary(id)} />;

/** Terms of the six-line dictionary. */
export function FoundWords({words}: {words: string}) {
  // The fetch takes no start, so a second call would bring the same words again. The limit is
  // therefore higher than any reply can be long.
  const [found] = useState(
    () => new PagedList(() => LyDictionarySearchVm.searchWords(words), {limit: Number.MAX_SAFE_INTEGER}),
  );
  return <PagedRows list={found} card row={row} empty="词典里没有，换个词试试" keyboardDismissMode="on-drag" />;
}
