/** The outcome of one part of the reading. `code` tells its conclusions apart. */
export type Passage = {label: string; code: number; text: string; advice?: string; level: number};
