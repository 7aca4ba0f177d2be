/** Milliseconds after a finger has gone in which the browser tells of the click. */
const CLICK = 100;
const ENDS = ['pointerup', 'pointercancel', 'keyup'];

/**
 * Does what moves the page by itself, but not between a finger's coming and its going: browsers drop the press of a button that
 * has moved away meanwhile.
 */
export function afterPress(work: () => void) {
  if (!document.querySelector(':active')) return work();
  const end = () => {
    for (const name of ENDS) window.removeEventListener(name, end, true);
    setTimeout(work, CLICK);
  };
  for (const name of ENDS) window.addEventListener(name, end, true);
}
