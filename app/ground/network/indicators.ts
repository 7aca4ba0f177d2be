import {slot} from '../shell/slot.ts';
import {Toast} from '../shell/Toast.ts';

const INDICATOR_TYPE = {LOAD: 'load', ERROR: 'error'} as const;
type Indicator = {type: (typeof INDICATOR_TYPE)[keyof typeof INDICATOR_TYPE]; text: string; timeout: number};

const overlay = slot({
  /** It goes by itself after a minute, and tells. */
  showState: (_text?: string, _onTimeout?: () => void) => {},
  /** The same without a sign, where what was pressed has one. */
  holdPage: () => {},
  closeState: () => {},
  /** Says what is waited for, and lets the user go. */
  offerToLeave: (_text: string, _leave: () => void) => {},
});
const indicator = slot({show: (_indicator: Indicator) => {}, hide: () => {}});

/** The loading overlay over the whole app. */
export const PublicState = overlay.use;
/** The smaller sign that the reusable modules show; also one for the whole app. */
export const StatusIndicator = indicator.use;

/** The kit draws both. */
export const providePublicState = overlay.fill;
export const provideStatusIndicator = indicator.fill;

/** Shows a sign and answers how to take it away. If several wait under the same sign, it goes with the last of them. */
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

const underOverlay = shared(() => PublicState.closeState());
const underIndicator = shared(() => StatusIndicator.hide());

/** Nobody likes to look at a turning wheel for longer without a word. */
const LONG = 8000;
const SILENT = '服务还没有回答，可能是网络较慢';

/** Ways to leave for the waiting user. There is one overlay: leaving it leaves all of this. */
const leavers = new Set<() => void>();
const leaveAll = () => leavers.forEach(leave => leave());

const OFFLINE = '没有网络，连上后继续';

/** What was pressed waits for a network: under the overlay, or where its page shows how far it is. */
export const sayOffline = {
  underOverlay: () => PublicState.offerToLeave(OFFLINE, leaveAll),
  quietly: () => Toast.show(OFFLINE),
};

/** With `leave`, users who have waited for long are told for what, and may give it up. */
export function waitUnderOverlay(show: () => void, leave?: () => void, reason = SILENT) {
  const done = underOverlay(show);
  if (!leave) return done;
  leavers.add(leave);
  const word = setTimeout(() => PublicState.offerToLeave(reason, leaveAll), LONG);
  return () => {
    clearTimeout(word);
    leavers.delete(leave);
    done();
  };
}

/** The page below stays usable: who wants to leave just does. */
export function waitUnderIndicator({text = '', timeout}: {text?: string; timeout: number}) {
  const show = (words: string) => StatusIndicator.show({type: INDICATOR_TYPE.LOAD, text: words, timeout});
  const done = underIndicator(() => show(text));
  const word = setTimeout(() => show(SILENT), LONG);
  return () => {
    clearTimeout(word);
    done();
  };
}

/** For a press that shows no sign: only a user who has waited for long is told for what. Answers how to end that. */
export function waitQuietly() {
  const word = setTimeout(() => Toast.show(SILENT), LONG);
  return () => clearTimeout(word);
}

/** Code for a press is mostly there by then: a sign that only flashes up would disturb. */
const MOMENT = 300;

/** Shows the overlay while something that was pressed takes longer than a moment, such as code that has to be loaded. */
export async function waitedFor<T>(answer: Promise<T>): Promise<T> {
  let done = () => {};
  let sign: ReturnType<typeof setTimeout> | undefined;
  const left = new Promise<never>((_, leave) => {
    const show = () => PublicState.showState();
    const wait = () => (done = waitUnderOverlay(show, () => leave(new Error('left')), '内容还没有到，可能是网络较慢'));
    sign = setTimeout(wait, MOMENT);
  });
  try {
    return await Promise.race([answer, left]);
  } finally {
    clearTimeout(sign);
    done();
  }
}
