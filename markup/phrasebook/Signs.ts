export type Phrases = Readonly<Record<string, string>>;

const HAN = /\p{Script=Han}/u;
/** Words of these need a blank between them, signs don't. */
const LATIN = /[\p{Script=Latin}\d]/u;

/**
 * Says what charts and calendars put together from few signs, such as 丙午 or 戌土. A text that holds any other Chinese sign is none
 * of theirs.
 */
export class Signs {
  private readonly words: Phrases;
  private readonly longest: number;

  /** A key that begins with a blank holds behind other signs. */
  constructor(words: Phrases) {
    this.words = words;
    this.longest = Math.max(0, ...Object.keys(words).map(({length}) => length));
  }

  spell(text: string): string | undefined {
    let said = '';
    let isBehind = false;
    for (let at = 0; at < text.length; ) {
      const sign = this.signAt(text, at, isBehind);
      if (!sign && HAN.test(text[at])) return undefined;
      const word = sign?.word ?? text[at];
      const isApart = (sign || isBehind) && LATIN.test(said.at(-1) ?? '') && LATIN.test(word[0]);
      said += (isApart ? ' ' : '') + word;
      isBehind = Boolean(sign);
      at += sign?.length ?? 1;
    }
    return said;
  }

  private signAt(text: string, at: number, isBehind: boolean) {
    for (let length = Math.min(this.longest, text.length - at); length > 0; length--) {
      const sign = text.slice(at, at + length);
      const word = (isBehind && this.words[` ${sign}`]) || (sign[0] !== ' ' && this.words[sign]);
      if (word) return {word, length};
    }
    return undefined;
  }
}
