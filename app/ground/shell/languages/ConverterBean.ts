import {currentLocale, isTraditionalChinese, textsChanged} from './locale.ts';

type Option = {from: string; to: string};
type Convert = (text: string) => string;

let build: ((option: any) => Convert) | undefined;
const converters = new Map<string, Convert>();

/**
 * The dictionary takes a branch of the hours for "ugly", a hexagram for "salty", divining for occupying, and ill omens for murderers.
 * It speaks to programmers, too: who is to delete their account would read that they log out.
 */
const OURS: Record<string, string> = {
  醜: '丑',
  鹹: '咸',
  佔: '占',
  兇: '凶',
  賬: '帳',
  引數: '參數',
  登出: '註銷',
  繫結: '綁定',
  釋出: '發佈',
  稽核: '審核',
  許可權: '權限',
  免責宣告: '免責聲明',
};
const THEIRS = new RegExp(Object.keys(OURS).join('|'), 'g');

/** Half a megabyte of dictionaries, which only readers of traditional Chinese need. */
export async function loadDictionaries() {
  if (build) return;
  const {Converter} = await import('opencc-js');
  build = Converter;
  textsChanged();
}

/** Turns simplified into traditional Chinese. Returns everything as it is until the dictionaries are there. */
class ChineseConverter {
  enable = false;
  option: Option = {from: 'cn', to: 'twp'};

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
    if (known || !build) return known ?? (text => text);
    const converter = build({from, to});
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

  traditional(text: string) {
    return this.init(this.option)(text).replace(THEIRS, words => OURS[words]);
  }

  private simplified(text: string) {
    const {from, to} = this.option;
    return this.init({from: to, to: from})(text);
  }
}

export const ConverterBean = new ChineseConverter();
