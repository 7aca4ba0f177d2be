import type {Feature} from '../../ground/feature.ts';
import {forgetUser, parcelArrives, shopDesk} from './parcels.ts';
import {recommendationDesk} from './recommendations.ts';
import {seedShop} from './seed.ts';
import {shopTables} from './tables.ts';

export {v2address} from './addresses.ts';
export {shopCoupons, shopGoods} from './buying.ts';
export {v2cart} from './cart.ts';
export {productNamed, productPreview, productShowing} from './catalogue.ts';
export {productComment} from './comments.ts';
export {productPicture} from './drawings.ts';
export {productVideo} from './videos.ts';
export {v2orders, v2shopuser} from './parcels.ts';
export {categoryPage, homePage, productAction} from './products.ts';
export {masterRecommendGoods} from './recommendations.ts';
export {boughtThrough, paymentRecord} from './sales.ts';
export {insertVisitRecord} from './visits.ts';

export const shop: Feature = {
  tables: shopTables,
  seed: seedShop,
  jobs: {parcelArrives},
  desk: {...shopDesk, ...recommendationDesk},
  leave: forgetUser,
};
