/** The group whose forums courses stand in. */
export const COURSES = 125;
/** The app shows here what everybody should see. No course stands in it. */
export const RECOMMENDED = -1;

/** The last one stands first in the gallery. */
export const categories = [
  {id: 12504, name: '古籍'},
  {id: 12503, name: '应期'},
  {id: 12502, name: '断卦'},
  {id: 12501, name: '入门'},
] as const;

export const categoryOf = (id: number) => categories.find(category => category.id === id);
