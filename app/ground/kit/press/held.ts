import {createContext} from 'react';

/** What a long press does on whatever can be pressed in here and knows none of its own. */
export const Held = createContext<(() => void) | undefined>(undefined);
