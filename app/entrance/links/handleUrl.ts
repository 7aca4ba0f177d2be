export type QueryMap = Record<string, string | undefined>;

/**
 * The names and values of an address's query, between its first and second "?". They stay encoded, and a value ends at a
 * second "=": links are made with that in mind.
 */
export function handleUrl(url: string): QueryMap {
  const [, query = ''] = url.split('?');
  const pairs = query.split('&').map(pair => pair.split('='));
  return Object.fromEntries(pairs.filter(([name]) => name).map(([name, value]) => [name, value]));
}

/** In JSON texts these signs may as well be written by number; in a link as themselves they would end the value. */
const ENDS = /[&=?#+$;/@]/g;
const byNumber = (sign: string) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`;

/** The query of a link that opens this page. */
export function linkTo(name: string, pageData?: unknown) {
  const data = JSON.stringify(pageData ?? {}).replace(ENDS, byNumber);
  return `name=${encodeURIComponent(name)}&pageParams=${encodeURI(data)}`;
}
