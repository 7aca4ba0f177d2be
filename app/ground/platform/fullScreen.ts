import {lockAsync, OrientationLock} from 'expo-screen-orientation';

/** The app stands upright; only films are also watched across. */
export const holdUpright = () => lockAsync(OrientationLock.PORTRAIT_UP).catch(() => {});

/** Turns the screen for a film that is wider than high. */
export const fillScreen = (isAcross: boolean) =>
  lockAsync(isAcross ? OrientationLock.LANDSCAPE : OrientationLock.PORTRAIT_UP).catch(() => {});

export const leaveScreen = holdUpright;

/** Only browsers have a way of their own out of it. */
export const onScreenLeft = (_handler: () => void) => () => {};
