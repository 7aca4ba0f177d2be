import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {closeUp, picturesOf, type Thing} from './drawings.ts';
import {productTags} from './shelves.ts';

export type ProductRow = {
  id: number;
  typeId: number;
  name: string;
  picture: number;
  photos: string;
  video: string;
  desc: string;
  story: string;
  facts: string;
  freight: number;
};
export type GoodsRow = {
  id: number;
  productId: number;
  desc: string;
  model: string;
  picture: number | null;
  price: number;
  nowPrice: number;
  stock: number;
  sold: number;
};

type Pictured = Pick<ProductRow, 'picture' | 'photos'>;
const pictureOf = ({picture, photos}: Pictured) => (JSON.parse(photos) as string[])[0] ?? `/product/${picture}.webp`;
/** What one sees of it on its own page. */
export function picturesOn(product: Pictured) {
  const photos: string[] = JSON.parse(product.photos);
  return photos.length ? photos : [pictureOf(product), `/product/${closeUp(product.picture)}.webp`];
}
/** The picture of the thing that somebody has chosen. */
export const goodsPictureOf = ({picture}: Pick<GoodsRow, 'picture'>, product: Pictured) =>
  pictureOf({...product, picture: picture ?? product.picture});
export const goodsOf = (db: Database, productIds: readonly number[]) =>
  db.each<GoodsRow>(
    'productId',
    'SELECT * FROM goods WHERE productId IN (SELECT value FROM json_each(?)) ORDER BY id',
    productIds,
  );

/** Products as lists show them: `rows.map(summariesOf(db, rows))`. */
export function summariesOf(db: Database, products: readonly ProductRow[]) {
  const ids = products.map(({id}) => id);
  const goods = goodsOf(db, ids);
  const tags = db.each<{productId: number; tagId: number}>(
    'productId',
    'SELECT productId, tagId FROM productTag WHERE productId IN (SELECT value FROM json_each(?))',
    ids,
  );
  return (product: ProductRow) => {
    const {id, name} = product;
    // Only goods in stock count: a low price that is sold out would draw people to nothing.
    const stocked = goods(id).filter(({stock}) => stock > 0);
    const [cheapest] = (stocked.length ? stocked : goods(id)).toSorted((a, b) => a.nowPrice - b.nowPrice);
    return {
      productId: id,
      productName: name,
      productLogo: pictureOf(product),
      tags: productTags.filter(({tagId}) => tags(id).some(each => each.tagId === tagId)),
      isSoldOut: !stocked.length,
      lowestNowPriceGoods: {
        goodsIsDiscount: cheapest.nowPrice < cheapest.price,
        goodsPrice: cheapest.price,
        goodsNowPrice: cheapest.nowPrice,
      },
    };
  };
}

/** Products as others refer to them, if they are still sold. Who tells of earlier sales names any. */
export function productsNamed(db: Database, ids: readonly number[], which: 'onSale' | 'product' = 'onSale') {
  const rows = db.each<ProductRow>('id', `SELECT * FROM ${which} WHERE id IN (SELECT value FROM json_each(?))`, ids);
  return (id: number) => {
    const [row] = rows(id);
    return row && {productId: row.id, productName: row.name, productLogo: pictureOf(row)};
  };
}

export const productNamed = (db: Database, id: number, which?: 'onSale' | 'product') =>
  productsNamed(db, [id], which)(id);

type Chosen = Pictured & {id: number; chosen: number | null};

/** The pictures of what was chosen of products, wherever they lie by now. */
export function picturesOfGoods(db: Database, goodsIds: readonly number[]) {
  const rows = db.each<Chosen>(
    'id',
    `SELECT goods.id, goods.picture AS chosen, product.picture, photos FROM goods JOIN product ON product.id = productId
     WHERE goods.id IN (SELECT value FROM json_each(?))`,
    goodsIds,
  );
  return (goodsId: number) => rows(goodsId).map(row => goodsPictureOf({picture: row.chosen}, row))[0];
}

/** What a link to a product says of it. */
export function productPreview(db: Database, id: number) {
  const row = db.get<ProductRow>('SELECT * FROM onSale WHERE id = ?', id) ?? refuse('商品已下架');
  return {title: row.name, text: row.desc, image: pictureOf(row)};
}

/** Something of this kind that can be had, for features that recommend one. */
export function productShowing(db: Database, thing: Thing) {
  const sql = 'SELECT * FROM onSale WHERE picture BETWEEN ? AND ? ORDER BY id';
  const rows = db.all<ProductRow>(sql, ...picturesOf(thing));
  return rows.map(summariesOf(db, rows)).find(({isSoldOut}) => !isSoldOut);
}

export type Line = {
  goodsId: number;
  count: number;
  /** Its place in the buyer's cart. */
  cart_goods_id?: number;
};

/** Some goods as the cart and the order show them, at today's price. */
export function lineOf(db: Database, {goodsId, count}: Line) {
  const goods = db.get<GoodsRow>('SELECT * FROM goods WHERE id = ?', goodsId) ?? refuse('商品已下架');
  const product = db.get<ProductRow>('SELECT * FROM onSale WHERE id = ?', goods.productId) ?? refuse('商品已下架');
  return {
    goodsId,
    count,
    productId: product.id,
    typeId: product.typeId,
    productName: product.name,
    productLogo: goodsPictureOf(goods, product),
    goodsDesc: choiceOf(goods),
    goodsPrice: goods.price,
    goodsNowPrice: goods.nowPrice,
    goodsStock: goods.stock,
    productFreight: product.freight,
  };
}
export type Item = ReturnType<typeof lineOf>;

export const choiceOf = ({desc, model}: Pick<GoodsRow, 'desc' | 'model'>) => [desc, model].filter(Boolean).join('，');
