import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';

/** What others put above the gallery: the way to the live rooms. */
export const coursePlaces = slot<{Lives?: ComponentType}>({});
