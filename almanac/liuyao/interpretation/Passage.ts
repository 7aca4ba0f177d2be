/** What a part of the reading comes to; `code` tells its conclusions apart. */
export type Passage = {label: string; code: number; text: string; advice?: string; level: number};
