import {layout} from './layout.ts';
import type {Reader} from './reader.ts';

export function missingPage(reader: Reader) {
  const title = reader.say('没有这个页面');
  return layout({title, reader}, `<h1>${title}</h1>\n<p>${reader.say('它可能已经移走，或者地址写错了。')}</p>`);
}
