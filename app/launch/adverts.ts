import type {ImageSourcePropType} from 'react-native';
import {slot} from '../shell/slot.ts';

export type Advert = {name?: string; source?: ImageSourcePropType; pageName?: string; pageData?: unknown};

/** Adverts are a feature of their own; without it the launch page goes straight on. */
const adverts = slot({
  /** One picture advert for the launch, by weight. */
  pickForLaunch: async (): Promise<Advert | undefined> => undefined,
  countShown: (_advert: Advert) => {},
  jumpAdvertise: (_advert: Advert) => {},
});

export const launchAdverts = adverts.use;
export const provideLaunchAdverts = adverts.fill;
