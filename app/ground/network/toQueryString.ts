type Fields = Record<string, unknown>;

/**
 * A record as form text, its names and the elements of its lists in text order. Structured values go as JSON text. Empty ones
 * don't go at all, so that the service's own default holds.
 */
export function toQueryString(record: Fields = {}, encode = encodeText) {
  return Object.keys(record)
    .filter(name => record[name] !== undefined && record[name] !== null)
    .sort()
    .map(name => {
      const value = record[name];
      const plainList = Array.isArray(value) && !value.some(isStructure);
      const texts = plainList ? value.map(String).sort() : [isStructure(value) ? JSON.stringify(value) : String(value)];
      return texts.map(text => `${encodeURIComponent(name)}=${encode(text)}`).join('&');
    })
    .join('&');
}

/** A text that was cut within an emoji ends in half a character, which `encodeURIComponent` throws at. */
const encodeText = (text: string) => encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'));

const isStructure = (value: unknown) => typeof value === 'object' && value !== null;
