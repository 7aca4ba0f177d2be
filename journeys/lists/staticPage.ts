/*
 * Writes the generated posts as one HTML text without scripts, as a measure for the app's list.
 * All articles stand in the document from the start, and main scrolls inside the window's height.
 */
import {posts} from './posts.ts';

/**
 * Lazy loading lets the browser put off pictures that are still far from the visible part.
 */
const picture = (id: number, kind: string) => `<img class="${kind}" src="/avatar/${id}.png" alt="" loading="lazy" />`;

/** The same posts without any program behind them: what the browser alone makes of such a list. */
export const staticPage = () => `<!doctype html>
<html lang="zh">
<meta charset="utf-8" />
<meta name="viewport" content="width=device-width, initial-scale=1" />
<style>
  body { margin: 0; font: 14px sans-serif }
  main { height: 100vh; overflow-y: auto }
  article { padding: 16px; margin-bottom: 8px; background: #fff }
  p { margin: 8px 0; display: flex; align-items: center; gap: 8px }
  .avatar { width: 36px; height: 36px; border-radius: 18px }
  .picture { width: 96px; height: 96px; border-radius: 6px }
</style>
<main>
${posts
  .map(
    ({id, name, text, pictures}) =>
      `<article><p>${picture(id, 'avatar')}<b>${name}</b></p><p>${text}</p><p>${pictures.map(each => picture(each, 'picture')).join('')}</p></article>`,
  )
  .join('\n')}
</main>
</html>`;
