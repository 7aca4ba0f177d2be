import {openAction, text, whole} from '../action.ts';

export type Word = {id: number; word: string; text: string};

/** Terms of the six-line books. Ids stay with their words: links carry them. */
export const words: readonly Word[] = [];

export const dictionaryAction = {
  searchWord: openAction({searchText: text(50), start: whole(0), type: whole(0)}, ({searchText}) => {
    const sought = searchText.trim();
    return {data: words.filter(({word}) => word.includes(sought)).map(({id, word}) => ({id, word}))};
  }),
};
