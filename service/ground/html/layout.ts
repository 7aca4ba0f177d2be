import {escape} from './markdown.ts';
import type {Reader} from './reader.ts';

const style = `
  :root { --accent: #1A66DB; --ink: #1F2329; --soft: #5C626B; --faint: #676D77; --hairline: #EBEDF0; --ground: #F2F4F7; --red: #D1281F }
  * { box-sizing: border-box }
  body { margin: 0; background: var(--ground); color: var(--ink); font: 16px/1.75 "Noto Sans CJK SC", system-ui, sans-serif;
    -webkit-text-size-adjust: 100%; overflow-wrap: anywhere }
  :lang(zh-TW) body { font-family: "Noto Sans CJK TC", system-ui, sans-serif }
  :lang(ja) body { font-family: "Noto Sans CJK JP", system-ui, sans-serif }
  main { max-width: 680px; margin: 12px auto; padding: 20px 16px calc(28px + env(safe-area-inset-bottom)) }
  main.card { margin: 12px; background: #fff; border-radius: 12px }
  @media (min-width: 704px) { main.card { margin: 12px auto } }
  h1 { margin: 0 0 8px; font-size: 26px; line-height: 1.4; font-weight: 600 }
  h1 + p { margin-top: 0; color: var(--faint); font-size: 13px }
  h2 { margin: 28px 0 8px; font-size: 17px; line-height: 1.5; font-weight: 600 }
  p, ul { margin: 0 0 12px }
  ul { padding-left: 20px } li { margin: 4px 0 } li::marker { color: var(--faint) }
  b { font-weight: 600 }
  table { width: 100%; margin: 4px 0 16px; border-collapse: collapse; font-size: 15px; line-height: 1.5 }
  th, td { padding: 10px 8px 10px 0; border-bottom: 1px solid var(--hairline); text-align: left; vertical-align: top }
  th { color: var(--faint); font-weight: 400; font-size: 13px; white-space: nowrap } td:first-child { white-space: nowrap }
`;

/**
 * The theme's colour comes with the address, so that a page looks like the app that shows it. Darkened to this lightness it reads
 * on white, and white on it, whatever the theme. Browsers that can't do that keep our blue, and anything else is left out.
 */
const accent = (colour: string | null) =>
  colour && /^#[0-9a-f]{6}$/i.test(colour)
    ? `<style>@supports (color: oklch(from red l c h)) { :root { --accent: oklch(from ${colour} min(l, .54) c h) } }</style>`
    : '';

type Layout = {title: string; reader?: Reader; themeColor?: string | null; head?: string; card?: boolean};

/** A whole page in the app's own look, for phones first. */
export const layout = (
  {title, reader, themeColor = null, head = '', card = true}: Layout,
  content: string,
) => `<!doctype html>
<html lang="${reader ? reader.language.replace('_', '-') : 'zh-CN'}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
<title>${escape(title)}</title>
<style>${style}</style>${accent(themeColor)}${head}
</head>
<body><main${card ? ' class="card"' : ''}>
${content}
</main></body>
</html>
`;
