import type {ComponentType} from 'react';
import {Controls} from './Controls.tsx';

/** One file a section; they stand on the page in this order. */
export const sections: ComponentType[] = [Controls];
