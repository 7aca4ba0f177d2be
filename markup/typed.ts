const SIGNS: Record<string, string> = {'<': '&lt;', '&': '&amp;', '[': '&#91;'};
/** A sign that would begin a tag, a mark or the name of another sign. */
const BEGINNING = /<(?=[a-z/!?])|&(?=[a-z#])|\[(?=\/?[a-z]+\d?[\]=:\s])/gi;

/** Words as somebody has typed them, for a text that is markup: a word in brackets would be taken for a tag. */
export const typed = (words: string) => words.replace(BEGINNING, sign => SIGNS[sign]);
