/** Browsers swipe through their history, which goes the way of the back button. */
export const BackSwipe = (_: {onSwipe(): boolean}) => null;
