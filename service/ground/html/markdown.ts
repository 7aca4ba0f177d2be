export const escape = (text: string) =>
  text.replace(/[&<>"]/g, sign => ({'&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;'})[sign] as string);

const inline = (text: string) => escape(text).replace(/\*\*(.+?)\*\*/g, '<b>$1</b>');
const cells = (row: string, tag: 'td' | 'th') =>
  row
    .replace(/^\||\|$/g, '')
    .split('|')
    .map(cell => `<${tag}>${inline(cell.trim())}</${tag}>`)
    .join('');

function block(text: string) {
  const [, level, heading] = text.match(/^(#+) (.*)$/) ?? [];
  if (level) return `<h${level.length}>${inline(heading)}</h${level.length}>`;
  const lines = text.split('\n');
  if (text.startsWith('- ')) return `<ul>${lines.map(line => `<li>${inline(line.slice(2))}</li>`).join('')}</ul>`;
  if (text.startsWith('|')) {
    const [head, , ...rows] = lines;
    return `<table><tr>${cells(head, 'th')}</tr>${rows.map(row => `<tr>${cells(row, 'td')}</tr>`).join('')}</table>`;
  }
  return `<p>${inline(lines.join(''))}</p>`;
}

/** As much of Markdown as our texts use: headings, paragraphs, lists, tables and bold words. */
export const toHtml = (markdown: string) =>
  markdown
    .trim()
    .split(/\n{2,}/)
    .map(block)
    .join('\n');
