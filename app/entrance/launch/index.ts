export {type Advert, adverts} from './adverts.ts';
