import {REMOVED, removalOfWords} from '../../ground/desk/index.ts';
import {action, type Context, list, openAction, refuse, text, whole, reading} from '../../ground/action.ts';
import {addressOf} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageNumber, pageOf} from '../../ground/paging.ts';
import {userOf} from '../../ground/account/index.ts';
import {couponNamed, CouponType, CurrencyType, DiscountType, giveCoupon} from '../coupons/index.ts';
import {choiceOf} from './catalogue.ts';
import {reply} from './reply.ts';

const SHOWN = 2;
const MOST_PICTURES = 6;
const MONTH = 30 * 24 * HOUR;

type Row = {saleId: number; userId: number; grade: number; text: string; at: number; desc: string; model: string};
type Stores = Pick<Context, 'db' | 'files'>;

const nameOf = (saleId: number) => `productComment ${saleId}`;

const COMMENTS = `SELECT productComment.*, userId, desc, model FROM productComment
  JOIN sale ON sale.id = saleId JOIN goods ON goods.id = goodsId`;

const toComment = ({db, files}: Stores, {saleId, userId, grade, text: said, at, ...goods}: Row) => {
  const user = userOf(db, userId);
  return {
    saleId,
    user: {userId, nickName: user?.nickName ?? '', avatar: user?.avatar ?? ''},
    grade,
    text: said,
    at,
    goodsDesc: choiceOf(goods),
    pictures: files.usedBy(nameOf(saleId)).map(addressOf),
  };
};

/** Its stars stay. */
export const commentRemoval = removalOfWords('productComment', 'SELECT userId FROM sale WHERE id = ?', id => [
  {table: 'productComment', where: ['saleId', id], instead: {text: REMOVED, pictures: 0}},
]);

/** The comments by the number that the app asks with: all, praise, with pictures, and what buyers don't like. */
const kinds: Record<number, string> = {1: 'grade > 3', 2: 'pictures > 0', 3: 'grade < 4'};

const commentsOn = (stores: Stores, productId: number, page: ReturnType<typeof pageOf>, kind = 0) =>
  stores.db
    .all<Row>(
      `${COMMENTS} WHERE productComment.productId = ? AND ${kinds[kind] ?? '1'} ORDER BY productComment.at DESC, saleId DESC ${page.sql}`,
      productId,
      ...page.values,
    )
    .map(row => toComment(stores, row));

/** The latest comments on a product, how many there are, in all and of each kind, and how many stars they give. */
export const brieflyOn = (stores: Stores, productId: number) => ({
  commentList: commentsOn(stores, productId, pageOf({limit: SHOWN})),
  ...stores.db.get<{commentCount: number; grade: number | null}>(
    'SELECT count(*) AS commentCount, round(avg(grade), 1) AS grade FROM productComment WHERE productId = ?',
    productId,
  )!,
  recommendTagCount: Object.values(kinds).map(
    kind =>
      stores.db.get<{n: number}>(`SELECT count(*) AS n FROM productComment WHERE productId = ? AND ${kind}`, productId)!
        .n,
  ),
});

/** For buyers who show what has come. */
const thanks = {
  name: '晒单立减 5 元',
  type: CouponType.SHOP_COUPON,
  discountType: DiscountType.FULL_REDUCTION,
  amount: 5,
  fullReductionAmount: 30,
  currencyType: CurrencyType.RMB,
  expireMilliSecond: MONTH,
};

export const productComment = {
  list: openAction({productId: whole(), kind: whole(0), ...pageNumber()}, ({productId, kind, ...asked}, stores) =>
    reply(commentsOn(stores, productId, pageOf(asked), kind)),
  ),

  /** What one has said of something that one has bought. */
  mine: reading(
    action({saleId: whole()}, ({saleId}, stores) => {
      const row = stores.db.get<Row>(`${COMMENTS} WHERE saleId = ? AND userId = ?`, saleId, stores.userId);
      return reply(toComment(stores, row ?? refuse('没有找到这条评价')));
    }),
  ),

  /** Buyers judge each thing once, when it has come. Pictures bring a coupon. */
  save: action(
    {saleId: whole(), grade: whole(), text: text(500), fileIds: list(whole())},
    ({saleId, grade, text: said, fileIds}, {db, files, userId}) => {
      const sale = db.get<{productId: number; isCommented: number}>(
        `SELECT sale.productId, EXISTS (SELECT 1 FROM productComment WHERE saleId = sale.id) AS isCommented
         FROM sale JOIN parcel USING (orderId) WHERE sale.id = ? AND sale.userId = ? AND state = 'received'`,
        saleId,
        userId,
      );
      if (!sale) refuse('收到商品后才能评价');
      if (sale.isCommented) refuse('已经评价过了');
      if (grade < 1 || grade > 5) refuse('请选择星级');
      if (!said.trim()) refuse('请写下您的评价');
      const pictures = files.use(userId, fileIds, nameOf(saleId)).length;
      if (pictures > MOST_PICTURES) refuse(`最多 ${MOST_PICTURES} 张图片`);
      const {productId} = sale;
      db.insert('productComment', {saleId, productId, grade, text: said.trim(), pictures, at: Date.now()});
      const coupon = pictures > 0;
      if (coupon) giveCoupon(db, userId, couponNamed(db, thanks));
      return reply({coupon: coupon ? thanks.name : ''});
    },
  ),
};
