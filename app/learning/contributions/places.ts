import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';

/** What stands on 我的投稿 beside the films. Higher features fill it. */
export const contributionPlaces = slot<{
  /** A tab before the films. */
  articles?: {name: string; Page: ComponentType; add: {name: string; onPress(): void}};
  /** Stands above the films that were laid aside; `empty` is its text if there are neither. */
  Drafts?: ComponentType<{empty?: string}>;
}>({});
