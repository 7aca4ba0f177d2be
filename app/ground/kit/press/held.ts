import {createContext} from 'react';

/** The act of a long press, for everything in here that can be pressed and knows none of its own. */
export const Held = createContext<(() => void) | undefined>(undefined);
