export {Identity, IdentityVm} from './IdentityVm.ts';
export {type Advert, adverts, LAUNCH_ADVERT, provideAdverts, uncounted} from './adverts.ts';
