import {slot} from '../shell/slot.ts';

export const INDICATOR_TYPE = {LOAD: 'load', ERROR: 'error'} as const;
type Indicator = {type: (typeof INDICATOR_TYPE)[keyof typeof INDICATOR_TYPE]; text: string; timeout: number};

const overlay = slot({showState: (_text?: string) => {}, closeState: () => {}});
const indicator = slot({show: (_indicator: Indicator) => {}, hide: () => {}});

/** The loading overlay over the whole app. There is one: the first request to end closes it for all. */
export const PublicState = overlay.use;
/** The smaller sign that the reusable modules show; also one for the whole app. */
export const StatusIndicator = indicator.use;

/** The kit draws both. */
export const providePublicState = overlay.fill;
export const provideStatusIndicator = indicator.fill;
