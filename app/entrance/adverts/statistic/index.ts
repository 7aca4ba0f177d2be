// For the casting form, which comes before all adverts.
export {AdvertStatisticManager} from '../AdvertStatisticManager.ts';
