import {openAction, text, whole} from '../../ground/action.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import {type Reader, readerOfLanguage} from '../../ground/html/reader.ts';
import {english} from './dictionary/en_US.ts';
import {japanese} from './dictionary/ja_JP.ts';
import type {Translation} from './dictionary/Translation.ts';
import {chapters, type Word, words} from './words.ts';

const translations: Record<string, Translation> = {en_US: english, ja_JP: japanese};

/** A term has its names in other languages, too, so that their readers can find it. */
const namesOf = ({id, word}: Word) => [word, ...Object.values(translations).map(({words}) => words[id][0])];

const has = (text: string, sought: string) => text.toLowerCase().includes(sought);

/** Terms with the sought words in their name stand before those that only speak of them. */
function search(sought: string) {
  const named = words.filter(word => namesOf(word).some(name => has(name, sought)));
  return [...named, ...words.filter(word => !named.includes(word) && word.text.includes(sought))];
}

export const dictionaryAction = {
  /** All that is found comes at once, so there is nothing behind the first page. */
  searchWord: openAction(
    {searchText: text(50), start: whole(0), type: whole(0), language: text(10)},
    ({searchText, start, language}) => ({
      data:
        start > 0
          ? []
          : search(searchText.trim().toLowerCase()).map(term => ({
              id: term.id,
              word: languageOf(language).word(term)[0],
            })),
    }),
  ),
};

const look = `<style>
  input { width: 100%; height: 44px; margin: 8px 0 4px; padding: 0 16px; border: 0; border-radius: 22px; outline: 0;
    background: var(--ground); color: inherit; font: inherit; font-size: 15px }
  details { border-bottom: 1px solid var(--hairline) }
  summary { padding: 10px 0; cursor: pointer; list-style: none } summary::-webkit-details-marker { display: none }
  details[open] summary { color: var(--accent); font-weight: 600 }
  #none { padding: 24px 0; text-align: center; color: var(--soft) }
</style>`;

function languageOf(language: string) {
  const translation = Object.hasOwn(translations, language) ? translations[language] : undefined;
  const spell = language === 'zh_TW' ? readerOfLanguage(language).say : (text: string) => text;
  return {
    say: (key: 'title' | 'search' | 'none', chinese: string) => translation?.[key] ?? spell(chinese),
    chapter: (name: string) => translation?.chapters[name] ?? spell(name),
    /** Books and charts write the Chinese term, so it stands beside its translation. */
    word({id, word, text}: Word): [name: string, meaning: string] {
      const [name, meaning] = translation?.words[id] ?? [spell(word), spell(text)];
      return [translation === english ? `${name} · ${word}` : name, meaning];
    },
  };
}

/** The app names a word behind "#/" by the whole address of its page; of that only the number is read. */
const script = `<script>
  const entries = [...document.querySelectorAll('details')];
  const none = document.getElementById('none');
  document.querySelector('input').oninput = event => {
    const sought = event.target.value.trim().toLowerCase();
    for (const entry of entries) entry.hidden = !entry.textContent.toLowerCase().includes(sought);
    for (const part of document.querySelectorAll('section'))
      part.hidden = [...part.querySelectorAll('details')].every(entry => entry.hidden);
    none.hidden = entries.some(entry => !entry.hidden);
  };
  function open() {
    const [, id] = location.hash.match(/[?&]id=(\\d+)/) ?? [];
    const entry = id && document.getElementById('word' + id);
    if (!entry) return;
    entry.open = true;
    entry.scrollIntoView({block: 'center'});
  }
  addEventListener('hashchange', open);
  open();
</script>`;

export function dictionaryPage(query: URLSearchParams, reader: Reader) {
  const {say, chapter, word} = languageOf(reader.language);
  const entry = (term: Word) => {
    const [name, meaning] = word(term).map(escape);
    return `<details id="word${term.id}"><summary>${name}</summary><p>${meaning}</p></details>`;
  };
  const contents = Object.entries(chapters)
    .map(([name, terms]) => `<section><h2>${escape(chapter(name))}</h2>${terms.map(entry).join('')}</section>`)
    .join('\n');
  const search = escape(say('search', '搜索词条'));
  return layout(
    {title: say('title', '六爻词典'), reader, themeColor: query.get('themeColor'), head: look},
    `<input type="search" placeholder="${search}" aria-label="${search}">\n${contents}\n<div id="none" hidden>${escape(say('none', '没有找到这个词'))}</div>${script}`,
  );
}

export function wordPage(query: URLSearchParams, reader: Reader) {
  const term = words.find(({id}) => String(id) === query.get('id'));
  if (!term) return undefined;
  const {word} = languageOf(reader.language);
  const [name, meaning] = word(term);
  return layout(
    {title: name, reader, themeColor: query.get('themeColor')},
    `<h1>${escape(name)}</h1>\n<div>${escape(meaning)}</div>`,
  );
}
