import type {ReactNode} from 'react';

/** Phones see to it by themselves that their screen reader goes on where it was. */
export const PageFocus = ({children}: {navigation: object; title?: string; children: ReactNode}) => children;
