import {AccessibilityInfo} from 'react-native';

/** Has the screen reader say what one would otherwise have to see. */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text);
