import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';

/** Further favourites: topics of the circle, courses of the gallery. */
export const minePlaces = slot<{
  FavouriteTopics?: ComponentType;
  /** One of them, where a search has found it. */
  FavouriteTopic?: ComponentType<{topic: any}>;
  CourseFavourites?: ComponentType;
  coursesAreShown(): boolean;
}>({coursesAreShown: () => false});

export type Search = {
  name: string;
  /** The hint in the empty field. */
  hint: string;
  /** A list of what is found; another text is another list. */
  Found: ComponentType<{words: string}>;
  /** Guests find it, too. */
  isOpen?: boolean;
};

/**
 * What the search page finds besides the user's charts, by the number under which it opens there:
 * `gotoCheck('searchPage', undefined, {searchState: 3})`. A feature adds a list of its own here.
 */
export const searches = slot<Record<number, Search>>({});
