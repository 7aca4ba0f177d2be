import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';

/** What others put among the favourites: the circle its topics. */
export const minePlaces = slot<{FavouriteTopics?: ComponentType}>({});
