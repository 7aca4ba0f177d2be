import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';

/** What stands beside the circle's boards, such as the gallery of courses. Higher features fill it. */
export const circlePlaces = slot<{
  videos?: {
    name: string;
    isShown(): boolean;
    /** What the search begins with there. */
    searchState: number;
    Page: ComponentType;
  };
  /** What somebody can add to the gallery themselves. */
  contribute?: {name: string; onPress(): void};
}>({});

/** Links and campaigns know the gallery by its place among the boards. */
export const VIDEOS_PLACE = 2;
