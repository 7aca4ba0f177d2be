/** A stretch of time and what it is worth: from −3, with everything against one, to 3. */
export type Stage = {name: string; note: string; weight: number; says: string};

type Section = {title: string; texts: string[]; course?: Stage[]};

/** What can be read from somebody's birth, whatever was asked of it. */
export type Fortune = {title: string; summary: string; sections: Section[]};
