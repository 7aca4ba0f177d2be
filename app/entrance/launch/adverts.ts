import type {ImageSourcePropType} from 'react-native';
import {slot} from '../../ground/shell/slot.ts';

export type Advert = {name?: string; source?: ImageSourcePropType; pageName?: string; pageData?: unknown};

/** Adverts are a feature of their own; without it nothing shows any. */
const places = slot({
  /** One picture advert for the launch, by weight. */
  pickForLaunch: async (): Promise<Advert | undefined> => undefined,
  /** Those for the lower end of the casting tab, by weight. */
  listForCasting: async (): Promise<readonly Advert[]> => [],
  countShown: (_adverts: readonly Advert[]) => {},
  jumpAdvertise: (_advert: Advert) => {},
});

export const adverts = places.use;
export const provideAdverts = places.fill;
