/** Phones know what was pressed by where it stood then. */
export const afterPress = (work: () => void) => work();
