import {slot} from '../shell/slot.ts';

export const INDICATOR_TYPE = {LOAD: 'load', ERROR: 'error'} as const;
type Indicator = {type: (typeof INDICATOR_TYPE)[keyof typeof INDICATOR_TYPE]; text: string; timeout: number};

const overlay = slot({showState: (_text?: string) => {}, closeState: () => {}});
const indicator = slot({show: (_indicator: Indicator) => {}, hide: () => {}});

/** The loading overlay over the whole app. */
export const PublicState = overlay.use;
/** The smaller sign that the reusable modules show; also one for the whole app. */
export const StatusIndicator = indicator.use;

/** The kit draws both. */
export const providePublicState = overlay.fill;
export const provideStatusIndicator = indicator.fill;

/** Shows a sign and answers how to take it away. Of several who wait under the same one, the last takes it along. */
function shared(hide: () => void) {
  let waiting = 0;
  return (show: () => void) => {
    let isOver = false;
    waiting++;
    show();
    return () => {
      if (isOver) return;
      isOver = true;
      if (--waiting === 0) hide();
    };
  };
}

export const waitUnderOverlay = shared(() => PublicState.closeState());
export const waitUnderIndicator = shared(() => StatusIndicator.hide());

/** What a press needs is mostly there by then: a sign that only flashes up would disturb. */
const MOMENT = 300;

/** Shows the overlay while something that was pressed takes longer than a moment, such as code that has to be loaded. */
export async function waitedFor<T>(answer: Promise<T>): Promise<T> {
  let done = () => {};
  const sign = setTimeout(() => (done = waitUnderOverlay(() => PublicState.showState())), MOMENT);
  try {
    return await answer;
  } finally {
    clearTimeout(sign);
    done();
  }
}
