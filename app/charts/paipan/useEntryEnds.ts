import {useEffect, useEffectEvent} from 'react';
import {AdvertStatisticManager} from '../../entrance/adverts/index.ts';
import {ShanCeStatisticManager} from './ShanCeStatisticManager.ts';

/**
 * Forgets the entry or advert that led to a page as soon as it is left: what is cast later has come by another way. A page whose
 * chart has taken its place says so, as that chart may still be published.
 */
export function useEntryEnds(hasChart = false) {
  const leave = useEffectEvent(() => {
    if (hasChart) return;
    ShanCeStatisticManager.clean();
    AdvertStatisticManager.clean();
  });
  useEffect(() => () => leave(), []);
}
