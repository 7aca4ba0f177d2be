import {useEffect, useState} from 'react';

/** Milliseconds after a finger has gone in which the browser tells of the click. */
const CLICK = 100;

class Presses {
  private isHeld = false;
  private going: ReturnType<typeof setTimeout> | undefined;
  private waiting: (() => void)[] = [];

  readonly after = (work: () => void) => {
    if (this.isHeld) this.waiting.push(work);
    else work();
  };

  follow() {
    const listening = new AbortController();
    const options = {capture: true, signal: listening.signal};
    const hold = () => {
      clearTimeout(this.going);
      this.isHeld = true;
    };
    const letGo = () => {
      clearTimeout(this.going);
      this.going = setTimeout(() => {
        this.isHeld = false;
        for (const work of this.waiting.splice(0)) work();
      }, CLICK);
    };
    window.addEventListener('pointerdown', hold, options);
    for (const end of ['pointerup', 'pointercancel']) window.addEventListener(end, letGo, options);
    return () => listening.abort();
  }
}

/**
 * For what moves the page by itself: it then doesn't happen between a finger's coming and its going. Browsers drop the press of a
 * button that has moved away meanwhile.
 */
export function useAfterPress() {
  const [presses] = useState(() => new Presses());
  useEffect(() => presses.follow(), [presses]);
  return presses.after;
}
