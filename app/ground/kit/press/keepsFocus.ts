/** For controls beside an input: a browser would take the focus from the input before the press ends. */
export const keepsFocus: object = {onMouseDown: (event: Event) => event.preventDefault()};
