import {AppState} from 'react-native';

export const isInForeground = () => AppState.currentState === 'active';

/** Told each time the app comes to the front or leaves it. */
export const onForegroundChange = (handler: () => void) => AppState.addEventListener('change', handler);
