import {gotoCheck} from '../../ground/shell/powers.ts';
import {askShop} from './askShop.ts';
import {ListType} from './productsOf.ts';

type Shelves = Awaited<ReturnType<typeof fetchShelves>>;
const fetchShelves = () => askShop('categoryPage', 'list');

let known: Shelves | undefined;
/** The kinds of goods and their tags, which stay the same while the app runs. */
export const shelves = async () => (known ??= await fetchShelves());

const kinds: Record<string, {listType: number; title: string}> = {
  ALL_LIST: {listType: ListType.ALL, title: '全部吉品'},
  NEW_PRODUCT_LIST: {listType: ListType.NEW, title: '新品推荐'},
  HOT_PRODUCT_LIST: {listType: ListType.HOT, title: '热销吉品'},
};

/**
 * Opens the place in the shop that a banner, an advert or a web page names: `openShop({type: 'PRODUCT_ID', value: 7})`. Nothing
 * opens if the shop doesn't have it. Other names that links know stand in `names.ts`.
 */
export async function openShop({type, value}: {type: string; value?: unknown}) {
  const id = Number(value);
  if (type === 'HOME') return gotoCheck('ShopHomePage');
  if (type === 'PRODUCT_ID' && id > 0) return gotoCheck('ProductDetailPage', undefined, {productId: id});
  const list = await listOf(type, value, id).catch(() => undefined);
  if (list) await gotoCheck('ProductListPage', undefined, list);
}

async function listOf(type: string, value: unknown, id: number) {
  if (type === 'PRODUCT_TYPE') return Object.hasOwn(kinds, String(value)) ? kinds[String(value)] : undefined;
  const {productTypes, tags} = await shelves();
  if (type === 'PRODUCT_TYPE_ID') {
    const found = productTypes.find(({typeId}) => typeId === id);
    return found && {productTypeId: id, title: found.typeName};
  }
  const found = type === 'TAG' ? tags.find(({tagId}) => tagId === id) : undefined;
  return found && {tagId: id, title: found.tagName};
}
