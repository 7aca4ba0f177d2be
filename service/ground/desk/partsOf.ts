/** What the operator has written behind an answer, with ｜ or | between its parts. */
export const partsOf = (note: string) => note.split(/[｜|]/).map(part => part.trim());
