import {openAction, text, whole} from '../../ground/action.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import {chapters, words} from './words.ts';

/** Those that carry what is sought in their name stand before those that only speak of it. */
function search(sought: string) {
  const named = words.filter(({word}) => word.includes(sought));
  return [...named, ...words.filter(word => !named.includes(word) && word.text.includes(sought))];
}

export const dictionaryAction = {
  /** All that is found comes at once, so there is nothing behind the first page. */
  searchWord: openAction({searchText: text(50), start: whole(0), type: whole(0)}, ({searchText, start}) => ({
    data: start > 0 ? [] : search(searchText.trim()).map(({id, word}) => ({id, word})),
  })),
};

const look = `<style>
  input { width: 100%; height: 44px; margin: 8px 0 4px; padding: 0 16px; border: 0; border-radius: 22px; outline: 0;
    background: var(--ground); color: inherit; font: inherit; font-size: 15px }
  details { border-bottom: 1px solid var(--hairline) }
  summary { padding: 10px 0; cursor: pointer; list-style: none } summary::-webkit-details-marker { display: none }
  details[open] summary { color: var(--accent); font-weight: 600 }
  #none { padding: 24px 0; text-align: center; color: var(--soft) }
</style>`;

const entry = ({id, word, text}: (typeof words)[number]) =>
  `<details id="word${id}"><summary>${escape(word)}</summary><p>${escape(text)}</p></details>`;

const contents = Object.entries(chapters)
  .map(([chapter, entries]) => `<section><h2>${escape(chapter)}</h2>${entries.map(entry).join('')}</section>`)
  .join('\n');

/** The app names a word behind "#/" by the whole address of its page; of that only the number is read. */
const script = `<script>
  const entries = [...document.querySelectorAll('details')];
  const none = document.getElementById('none');
  document.querySelector('input').oninput = event => {
    const sought = event.target.value.trim();
    for (const entry of entries) entry.hidden = !entry.textContent.includes(sought);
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

export function dictionaryPage(query: URLSearchParams) {
  const themeColor = query.get('themeColor');
  return layout(
    {title: '六爻词典', themeColor, head: look},
    `<input type="search" placeholder="搜索词条" aria-label="搜索词条">\n${contents}\n<div id="none" hidden>没有找到这个词</div>${script}`,
  );
}

export function wordPage(query: URLSearchParams) {
  const word = words.find(({id}) => String(id) === query.get('id'));
  if (!word) return undefined;
  const {word: title, text: meaning} = word;
  return layout(
    {title, themeColor: query.get('themeColor')},
    `<h1>${escape(title)}</h1>\n<div>${escape(meaning)}</div>`,
  );
}
