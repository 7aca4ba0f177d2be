import {Config} from './Config.ts';

/** The price level above which an offer's amount is shown as protected. */
export const privacyProtectedAmount = () => Config.privacyProtectedLevel;
