/** For what is pressed beside an input: a browser would take the focus from that before the press ends. */
export const keepsFocus: object = {onMouseDown: (event: Event) => event.preventDefault()};
