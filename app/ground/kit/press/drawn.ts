import {createContext} from 'react';

/** True where nothing reacts by itself, because what it stands in takes the presses: a button can't hold others. */
export const Drawn = createContext(false);
