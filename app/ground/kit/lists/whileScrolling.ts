/** Phones draw the rows that come into reach at once. The browser has a twin of this. */
export {};
