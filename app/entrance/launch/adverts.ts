import type {ImageSourcePropType} from 'react-native';
import {slot} from '../../ground/shell/slot.ts';
import {get} from '../../ground/shell/storage.ts';

export type Advert = {
  id?: number;
  name?: string;
  source?: ImageSourcePropType;
  pageName?: string;
  pageData?: unknown;
};

/** The advert that the next launch shows, chosen and its picture fetched while the app runs. */
export const LAUNCH_ADVERT = 'launchAdvert';

/** Shown before anybody could count them. */
export const uncounted: Advert[] = [];

/** Adverts are a feature of their own, whose code comes after the first screen. */
const places = slot({
  pickForLaunch: async () => (await get<Advert | null>(LAUNCH_ADVERT, 1)) ?? undefined,
  /** Those for the lower end of the casting tab, by weight. */
  listForCasting: async (): Promise<readonly Advert[]> => [],
  countShown(adverts: readonly Advert[]) {
    uncounted.push(...adverts);
  },
  jumpAdvertise: (_advert: Advert) => {},
});

export const adverts = places.use;
export const provideAdverts = places.fill;
