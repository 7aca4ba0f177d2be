import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';

/** What stands on 我的投稿 beside the films. Higher features fill it. */
export const contributionPlaces = slot<{
  /** A tab before the films. */
  articles?: {name: string; Page: ComponentType; add: {name: string; onPress(): void}};
  /** Above the films that were laid aside; `empty` is what it says where there are neither. */
  Drafts?: ComponentType<{empty?: string}>;
}>({});
