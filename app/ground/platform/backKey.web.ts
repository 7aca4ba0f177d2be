const listeners: (() => boolean)[] = [];

/** Escape and the browser's own back button stand for the phone's back key. */
export function onBackKey(listener: () => boolean) {
  listeners.push(listener);
  layStep();
  return () => {
    const at = listeners.lastIndexOf(listener);
    if (at >= 0) listeners.splice(at, 1);
  };
}

/** Without a step before it the button leaves the app, whatever lies open on the first page. */
function layStep() {
  // What a press of the button opens comes while the browser still stands a step back: a new step would cut off the way forward.
  if (undoing) return;
  const own = window.navigation;
  if (own?.currentEntry && !own.entries()[own.currentEntry.index - 1]?.sameDocument)
    history.pushState(history.state, '', location.href);
}

const consumed = () => listeners.toReversed().some(listener => listener());

// Captured, because inputs keep their keys to themselves.
document.addEventListener(
  'keydown',
  event => {
    // While an input method composes, Escape belongs to it.
    if (event.key === 'Escape' && !event.isComposing && consumed()) event.preventDefault();
  },
  true,
);

/** The navigator goes back in the browser's history by itself when a page closes. That is no press of the button. */
let asked = false;
const go = history.go.bind(history);
history.go = (steps = 0) => {
  asked = true;
  // It counts the app's own addresses. The browser counts those, too, that a web page inside the app has gone through.
  const own = window.navigation;
  const target = own?.entries()[(own.currentEntry?.index ?? 0) + steps];
  if (!own || !target) return go(steps);
  const {committed, finished} = own.traverseTo(target.key);
  // The user may be faster and go elsewhere.
  Promise.all([committed, finished]).catch(() => {});
};

/** The address has already changed when the browser tells of it: a consumed step is taken back, which it tells of again. */
let undoing = false;

// Registered before the navigator's own listener, which must not see a step that closed an overlay.
window.addEventListener('popstate', event => {
  if (undoing) undoing = false;
  else {
    undoing = !asked;
    undoing &&= consumed();
    asked = false;
    if (!undoing) return;
    history.forward();
  }
  event.stopImmediatePropagation();
});
