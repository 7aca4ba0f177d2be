import {BRANCHES} from '../../../almanac/calendar/index.ts';
import {ELEMENTS, elementOf, GENERATED_BY, relationOf, SAME} from '../../../almanac/liuyao/branches.ts';
import {openAction, refuse, text, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageNumber, pageOf} from '../../ground/paging.ts';
import {goodsOf, goodsPictureOf, picturesOn, type ProductRow, summariesOf} from './catalogue.ts';
import {brieflyOn} from './comments.ts';
import {materialOf} from './drawings.ts';
import {reply} from './reply.ts';
import {recentSales} from './sales.ts';
import {banners, hotSearch, ListType, productTags, productTypes, type Target} from './shelves.ts';

const SOLD = '(SELECT sum(sold) FROM goods WHERE productId = product.id)';
const orders: Record<number, string> = {[ListType.NEW]: 'id DESC', [ListType.HOT]: `${SOLD} DESC, id`};
const NEW_ON_HOME = 4;
const OF_TYPE_ON_HOME = 2;
const MOST_SUGGESTED = 4;

const listed = (db: Database, rows: ProductRow[]) => reply({products: rows.map(summariesOf(db, rows))});

export const homePage = {
  /** What stands above all products on the shop's first page. */
  list: openAction({}, (_, {db}) => {
    const leadOf = (name: string) => {
      const product = db.get<{id: number}>('SELECT id FROM onSale WHERE name = ?', name);
      return product && {type: 'PRODUCT_ID' as const, value: product.id};
    };
    const isFilled = ({type, value}: Target) => {
      const inShelf = type === 'TAG' ? 'id IN (SELECT productId FROM productTag WHERE tagId = ?)' : 'typeId = ?';
      return db.get(`SELECT 1 FROM onSale WHERE ${inShelf}`, value) !== undefined;
    };
    const newest = db.all<ProductRow>('SELECT * FROM onSale ORDER BY id DESC LIMIT ?', NEW_ON_HOME);
    const best = db.all<ProductRow>(
      `SELECT * FROM (
         SELECT *, row_number() OVER (PARTITION BY typeId ORDER BY ${orders[ListType.HOT]}) AS place FROM onSale AS product
       ) WHERE place <= ? ORDER BY place`,
      OF_TYPE_ON_HOME,
    );
    const summaryOf = summariesOf(db, [...newest, ...best]);
    return reply({
      banners: banners.flatMap(({leads, ...banner}) => {
        const content = typeof leads === 'string' ? leadOf(leads) : isFilled(leads) ? leads : undefined;
        return content ? [{...banner, content}] : [];
      }),
      hotSearch: hotSearch.filter(({keyword}) => db.get('SELECT 1 FROM onSale WHERE instr(name, ?)', keyword)),
      productTypes,
      newRecommendProducts: newest.map(summaryOf),
      /** What sells best of each type. */
      productAndTypes: productTypes.map(({typeId, typeName}) => ({
        typeId,
        typeName,
        products: best.filter(row => row.typeId === typeId).map(summaryOf),
      })),
    });
  }),
};

export const categoryPage = {list: openAction({}, () => reply({productTypes, tags: productTags}))};

export const productAction = {
  /** One of the shop's lists: all products, new ones, those that sell, of one type, or with one tag. */
  listByListType: openAction(
    {listType: whole(ListType.ALL), productTypeId: whole(0), tagId: whole(0), ...pageNumber()},
    ({listType, productTypeId, tagId, ...asked}, {db}) => {
      const page = pageOf(asked);
      const rows = db.all<ProductRow>(
        `SELECT * FROM onSale AS product
         WHERE (? = 0 OR typeId = ?) AND (? = 0 OR id IN (SELECT productId FROM productTag WHERE tagId = ?))
         ORDER BY ${orders[listType] ?? 'id'} ${page.sql}`,
        productTypeId,
        productTypeId,
        tagId,
        tagId,
        ...page.values,
      );
      return listed(db, rows);
    },
  ),

  /** Products that have each of the words in their name or text. */
  search: openAction({keyword: text(40), ...pageNumber()}, ({keyword, ...asked}, {db}) => {
    const page = pageOf(asked);
    const words = keyword.trim().split(/\s+/);
    const rows = db.all<ProductRow>(
      `SELECT * FROM onSale WHERE NOT EXISTS (
         SELECT 1 FROM json_each(?) WHERE NOT instr(name || char(10) || desc || char(10) || facts, value)
       ) ORDER BY instr(name, ?) = 0, id ${page.sql}`,
      JSON.stringify(words),
      words[0],
      ...page.values,
    );
    return listed(db, rows);
  }),

  /** Other products that somebody who looks at this one may like: first those of its kind, then those that sell. */
  list: openAction({productId: whole(0), ...pageNumber()}, ({productId, ...asked}, {db}) => {
    const page = pageOf(asked);
    const rows = db.all<ProductRow>(
      `SELECT * FROM onSale AS product WHERE id <> ?
       ORDER BY typeId = (SELECT typeId FROM product WHERE id = ?) DESC, ${SOLD} DESC, id ${page.sql}`,
      productId,
      productId,
      ...page.values,
    );
    return listed(db, rows);
  }),

  /** Things of the element that a chart's matter belongs to, or of the one that feeds it; what sells best comes first. */
  listForChart: openAction({zhi: text(1)}, ({zhi}, {db}) => {
    const element = elementOf(BRANCHES.indexOf(zhi));
    const suits = ({picture}: ProductRow) =>
      [SAME, GENERATED_BY].indexOf(relationOf(element, ELEMENTS.indexOf(materialOf(picture) as '木')));
    const rows = db.all<ProductRow & {sold: number}>(
      `SELECT product.*, sum(sold) AS sold FROM onSale AS product JOIN goods ON productId = product.id
       GROUP BY product.id HAVING sum(stock) > 0 ORDER BY sold DESC`,
    );
    const fitting = rows.filter(row => suits(row) >= 0).toSorted((a, b) => suits(a) - suits(b));
    const suggested = fitting.slice(0, MOST_SUGGESTED);
    const summaryOf = summariesOf(db, suggested);
    return reply({
      products: suggested.map(row => ({
        ...summaryOf(row),
        totalSaleNum: row.sold,
        tags: [
          {
            tagName: `属${materialOf(row.picture)}`,
            tagType: productTypes.find(type => type.typeId === row.typeId)!.typeName,
          },
        ],
      })),
    });
  }),

  detail: reading(
    openAction({productId: whole()}, ({productId}, {db, files}) => {
      const row = db.get<ProductRow>('SELECT * FROM onSale WHERE id = ?', productId) ?? refuse('商品已下架');
      const goods = goodsOf(db, [productId])(productId);
      return reply({
        product: {
          ...summariesOf(db, [row])(row),
          pictures: picturesOn(row),
          video: row.video,
          productFreight: row.freight,
          productDesc: `[p]${row.desc}[/p]${row.story}`,
          facts: row.facts.split('\n').filter(Boolean),
          totalSaleNum: goods.reduce((sum, {sold}) => sum + sold, 0),
          goodsList: goods.map(each => ({
            goodsId: each.id,
            goodDesc: each.desc,
            modelName: each.model,
            goodDescImg: goodsPictureOf(each, row),
            goodsPrice: each.price,
            goodsNowPrice: each.nowPrice,
            useCount: each.stock,
          })),
        },
        ...brieflyOn({db, files}, productId),
        ...recentSales(db, productId),
      });
    }),
  ),
};
