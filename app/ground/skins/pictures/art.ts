import type {ComponentType} from 'react';
import type {Shape} from './shapes.ts';

/** One of the icon package's; its own type forgets the colour. */
type Icon = ComponentType<{size: number; color: string; strokeWidth: number}>;

/** What a picture shows: a common sign from the icon package, or a drawing of ours. */
export type Art = {
  icon?: Icon;
  shapes?: readonly Shape[];
  /** Its own colour, where a page gives none. */
  color?: string;
  /** Stands on a round ground in a breath of its colour. */
  disc?: boolean;
  turning?: boolean;
  /** Fills any box, also one that isn't square. */
  stretched?: boolean;
};

export const sign = (icon: Icon, more?: Art): Art => ({icon, ...more});
export const drawn = (shapes: readonly Shape[], more?: Art): Art => ({shapes, ...more});

export const catalogue = <Name extends string>(pictures: Record<Name, Art>) => pictures;
