/** Variant forms that ordinary texts don't contain, each with its number in the tag. */
const CHARS = [
  ['\u346B', 17],
  ['\u3D4D', 42],
  ['\u4359', 63],
  ['\u4A0F', 88],
] as const;

const MARKS = new RegExp(`[${CHARS.map(([mark]) => mark).join('')}]|__%[\\w+/=]*$`, 'g');

/** A text as its writer sees it: each attempt at sending it is marked in another way. */
export const unmarked = (text: string) => text.replace(MARKS, '');

/**
 * Remembers how much of a text came into it at once. The service is told with the text, in a tag that it takes off: an answer
 * that was pasted whole may be somebody else's.
 */
export class TextInputRecorder {
  maxLen = 0;
  private lastText = '';

  /** A draft goes on from where it was. */
  constructor({text = '', maxLen = 0}: {text?: string; maxLen?: number} = {}) {
    this.lastText = text;
    this.maxLen = Math.min(maxLen, text.length);
  }

  change(text: string) {
    if (!text) this.maxLen = 0;
    const growth = text.trim().length - this.lastText.length;
    this.maxLen = growth < 0 ? Math.min(this.maxLen, text.length) : Math.max(this.maxLen, growth);
    this.lastText = text;
  }

  obfuscate(text: string) {
    const base = text || this.lastText;
    let place = Math.floor(Math.random() * base.length);
    // Between the halves of a sign the mark would spoil it.
    if (/[\uDC00-\uDFFF]/.test(base[place] ?? '')) place--;
    const [mark, id] = CHARS[Math.floor(Math.random() * CHARS.length)];
    const tag = `L${place}C${id}N${Math.floor(this.maxLen / 5)}R${this.maxLen % 5}`;
    return `${base.slice(0, place)}${mark}${base.slice(place)}__%${btoa(tag)}`;
  }
}
