/** Each end of a line, with the blanks around it, as one blank. */
export const inOneLine = (text: string) => text.replace(/\s+/g, blanks => (blanks.includes('\n') ? ' ' : blanks));
