import {getScreenHeight, getScreenWidth} from '../../shell/screen.ts';

/** The screen in layout units. */
export const PlatformUtil = {getScreenWidth, getScreenHeight};
