import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {bringPicture, type Kinds, partsOf} from '../../ground/desk/index.ts';
import {choiceOf, goodsOf, type GoodsRow, type ProductRow} from './catalogue.ts';
import {drawingOf, productTypes} from './shelves.ts';

type Listed = ProductRow & {isEnded: number};

const NEW = '名称｜类别｜介绍｜规格｜价格｜库存｜图片路径（可以不写，也可以写几张）';

/** Whole yuan, and pieces. */
function figureOf(text: string | undefined, what: string) {
  if (!/^\d{1,6}$/.test(text ?? '')) refuse(`${what}写成整数`);
  return Number(text);
}

function addChoice(db: Database, productId: number, [desc = '', price, stock]: string[]) {
  const yuan = figureOf(price, '价格（元）');
  db.insert('goods', {productId, desc, price: yuan, nowPrice: yuan, stock: figureOf(stock, '库存')});
}

const photosFrom = (db: Database, paths: string[]) =>
  JSON.stringify(paths.filter(Boolean).map(path => bringPicture(db, path)));

function addProduct(db: Database, note: string) {
  const [name = '', type = '', desc = '', choice = '', price = '', stock = '', ...paths] = partsOf(note);
  const {typeId} =
    productTypes.find(({typeName}) => typeName === type) ??
    refuse(`写法：${NEW}。类别：${productTypes.map(({typeName}) => typeName).join('、')}`);
  if (!name || !desc) refuse(`写法：${NEW}`);
  const photos = photosFrom(db, paths);
  const productId = db.insert('product', {typeId, name, desc, picture: drawingOf(typeId), photos, freight: 0});
  addChoice(db, productId, [choice, price, stock]);
}

const changes: Record<string, (db: Database, id: number, note: string) => void> = {
  name: (db, id, name) => db.update('product', id, {name}),
  text: (db, id, desc) => db.update('product', id, {desc}),
  pictures: (db, id, note) => db.update('product', id, {photos: photosFrom(db, partsOf(note))}),
  freight: (db, id, yuan) => db.update('product', id, {freight: figureOf(yuan, '运费（元）')}),
  choice: (db, id, note) => addChoice(db, id, partsOf(note)),
  end(db, id) {
    db.update('product', id, {isEnded: 1});
    db.run('DELETE FROM cartItem WHERE goodsId IN (SELECT id FROM goods WHERE productId = ?)', id);
  },
  back: (db, id) => db.update('product', id, {isEnded: 0}),
};

export const goodsDesk: Kinds = {
  products: {
    title: '商品（后面写名称可以找到已经下架的）',
    done: 'SELECT * FROM onSale ORDER BY id DESC',
    find: 'SELECT * FROM product WHERE id = ?1 OR instr(name, ?1) ORDER BY id DESC',
    makes: {add: {does: '上架一件商品', note: NEW}},
    answers: {
      name: {does: '改名称', note: '新名称', undo: ({name}: Listed) => `name ${name}`},
      text: {does: '改介绍', note: '新介绍', undo: ({desc}: Listed) => `text ${desc}`},
      pictures: {does: '换图片', adds: '路径，几张之间用｜；不写就用画好的', undo: {never: '可以再换一次'}},
      freight: {does: '改运费（元）', note: '8', undo: ({freight}: Listed) => `freight ${freight}`},
      choice: {does: '加一种规格：名称、价格、库存', note: '大号｜58｜40', undo: {never: '不卖了就把它的库存改成 0'}},
      end: {
        does: '下架；已经卖出的照常发货、退换和评价',
        when: ({isEnded}: Listed) => !isEnded,
        undo: 'back',
      },
      back: {does: '重新上架', when: ({isEnded}: Listed) => isEnded === 1, undo: 'end'},
    },
    describe({id, name, typeId, freight, isEnded}: Listed, {db}) {
      const type = productTypes.find(each => each.typeId === typeId)?.typeName;
      const choices = goodsOf(db, [id])(id).map(
        goods =>
          `goods-${goods.id} ${choiceOf(goods) || '只有一种'}：${goods.nowPrice} 元，库存 ${goods.stock}，卖出 ${goods.sold}`,
      );
      return [`${isEnded ? '（已下架）' : ''}${name}，${type}，运费 ${freight} 元`, ...choices];
    },
    settle: ({id}: Listed, answer, note, {db}) => changes[answer](db, id, note),
    make: (_answer, note, {db}) => addProduct(db, note),
  },

  goods: {
    title: '规格、价格和库存',
    done: `SELECT goods.*, name FROM goods JOIN onSale ON onSale.id = productId ORDER BY stock, goods.id`,
    answers: {
      stock: {does: '改成现在的库存', note: '40', undo: ({stock}: GoodsRow) => `stock ${stock}`},
      price: {
        does: '改价格（元）',
        note: '18',
        adds: '原价，打折时会划掉，如 18 24',
        undo: ({nowPrice, price}: GoodsRow) => `price ${nowPrice} ${price}`,
      },
    },
    describe: (goods: GoodsRow & {name: string}) =>
      `${[goods.name, choiceOf(goods)].filter(Boolean).join('，')}：${goods.nowPrice} 元，库存 ${goods.stock}`,
    settle({id}: {id: number}, answer, note, {db}) {
      if (answer === 'stock') return void db.update('goods', id, {stock: figureOf(note, '库存')});
      const [now, usual = now] = note.split(/\s+/);
      const [nowPrice, price] = [now, usual].map(yuan => figureOf(yuan, '价格（元）'));
      if (price < nowPrice) refuse('原价不能比现价低');
      db.update('goods', id, {nowPrice, price});
    },
  },
};
