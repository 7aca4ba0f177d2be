import {currentLocale, isTraditionalChinese, textsChanged} from './locale.ts';

type Option = {from: string; to: string};
type Convert = (text: string) => string;
type Library = typeof import('opencc-js') & typeof import('../../../../markup/traditional.ts');

let library: Library | undefined;
const converters = new Map<string, Convert>();

/** Half a megabyte of dictionaries, which only readers of traditional Chinese need. */
export async function loadDictionaries() {
  if (library) return;
  const [dictionaries, ours] = await Promise.all([import('opencc-js'), import('../../../../markup/traditional.ts')]);
  library = {...dictionaries, ...ours};
  textsChanged();
}

/** Turns simplified into traditional Chinese. Returns everything as it is until the dictionaries are there. */
class ChineseConverter {
  enable = false;
  option: Option = {from: 'cn', to: 'twp'};

  get isReady() {
    return library !== undefined;
  }

  setEnable(flag: boolean) {
    this.enable = flag;
    return flag;
  }

  setOption(option: Option) {
    this.option = option;
    this.init(option);
  }

  /** Building one takes long, so each is built once. */
  init({from, to}: Option): Convert {
    const name = `${from}>${to}`;
    const known = converters.get(name);
    if (known || !library) return known ?? (text => text);
    const converter = from === 'cn' ? library.traditionalBy(library, to) : library.Converter({from, to} as any);
    converters.set(name, converter);
    return converter;
  }

  /** A text, or a record with every text inside it, for the reader of the current locale. */
  to<T>(value: T, reverse = false): T {
    if (!value || !this.enable || !isTraditionalChinese(currentLocale())) return value;
    const isText = typeof value === 'string';
    const text = isText ? value : JSON.stringify(value);
    const converted = reverse ? this.simplified(text) : this.traditional(text);
    return isText ? (converted as T) : JSON.parse(converted);
  }

  /** People's texts are spelled in their reader's signs, and keep their words. */
  spelled(text: string) {
    if (!this.enable || !isTraditionalChinese(currentLocale())) return text;
    return this.init({...this.option, to: this.option.to.replace(/p$/, '')})(text);
  }

  traditional(text: string) {
    return this.init(this.option)(text);
  }

  private simplified(text: string) {
    const {from, to} = this.option;
    return this.init({from: to, to: from})(text);
  }
}

export const ConverterBean = new ChineseConverter();
