import {AccessibilityInfo, Platform} from 'react-native';

// A browser tells at once, phones a moment later.
let still = Platform.OS === 'web' && globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
const follow = (reduced: boolean) => void (still = reduced);
AccessibilityInfo.isReduceMotionEnabled().then(follow, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', follow);

/** True for users who have asked their device for less motion. */
export const isStill = () => still;
