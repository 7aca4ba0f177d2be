/** Phones know what was pressed by where it stood then. */
export const useAfterPress = () => (work: () => void) => work();
