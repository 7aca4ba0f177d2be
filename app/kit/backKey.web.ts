const listeners: (() => boolean)[] = [];

/** Escape and the browser's own back button stand for the phone's back key. */
export function onBackKey(listener: () => boolean) {
  if (listeners.length === 0) listen();
  listeners.push(listener);
  return () => {
    const at = listeners.lastIndexOf(listener);
    if (at >= 0) listeners.splice(at, 1);
  };
}

const consumed = () => listeners.toReversed().some(listener => listener());

let listening = false;
/** The address has already changed when the browser tells of it: a consumed step is taken back, which it tells of again. */
let undoing = false;

function listen() {
  if (listening) return;
  listening = true;
  // Captured, because inputs keep their keys to themselves.
  document.addEventListener(
    'keydown',
    event => {
      // While an input method composes, Escape belongs to it.
      if (event.key === 'Escape' && !event.isComposing && consumed()) event.preventDefault();
    },
    true,
  );
  // Captured, so that the navigator doesn't see a step that closed an overlay.
  window.addEventListener(
    'popstate',
    event => {
      if (undoing) undoing = false;
      else if (consumed()) {
        undoing = true;
        history.forward();
      } else return;
      event.stopImmediatePropagation();
    },
    true,
  );
}
