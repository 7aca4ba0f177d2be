import {clearing} from '../../ground/clearing.ts';
import {DAY} from '../../ground/limits.ts';
import type {Feature} from '../../ground/feature.ts';
import {goodsDesk} from './desk.ts';
import {productPicture} from './drawings.ts';
import {forgetUser, parcelArrives, parcelTie, shopDesk} from './parcels.ts';
import {recommendationDesk} from './recommendations.ts';
import {seedShop} from './seed.ts';
import {NAMED} from '../../ground/shown.ts';
import {shopTables} from './tables.ts';
import {productVideo} from './videos.ts';
import {openWebPage} from './webAddresses.ts';

export {v2address} from './addresses.ts';
export {shopCoupons, shopGoods} from './buying.ts';
export {v2cart} from './cart.ts';
export {productNamed, productPreview, productShowing, productsNamed} from './catalogue.ts';
export {commentRemoval, productComment} from './comments.ts';
export {v2orders, v2shopuser} from './parcels.ts';
export {categoryPage, homePage, productAction} from './products.ts';
export {masterRecommendGoods} from './recommendations.ts';
export {boughtThrough, paymentRecord} from './sales.ts';
export {insertVisitRecord} from './visits.ts';

export const shop: Feature = {
  tables: shopTables,
  /** By the number of the sale. */
  shows: {
    productComment: {
      sql: `SELECT saleId AS id, userId, text AS content FROM productComment JOIN sale ON sale.id = saleId WHERE saleId ${NAMED}`,
    },
  },
  routes(site) {
    site.pictures('product', productPicture, 'webp');
    site.clips('product', productVideo);
    site.open.get('/product/:page/:group/:file', openWebPage);
  },
  seed: seedShop,
  jobs: {parcelArrives},
  desk: {...goodsDesk, ...shopDesk, ...recommendationDesk},
  ties: parcelTie,
  leave: forgetUser,
  routines: {clearVisits: clearing('masterVisit', 'day', 31 * DAY)},
};
