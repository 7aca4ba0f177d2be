import {slot} from '../shell/slot.ts';

const converter = slot({convert: async (text: string) => text});
export const provideTraditional = converter.fill;

export async function toTraditional(text: string) {
  // The converter takes this earthly branch for the word "ugly".
  return (await converter.use.convert(text)).replaceAll('醜', '丑');
}
