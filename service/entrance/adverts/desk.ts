import {refuse} from '../../ground/action.ts';
import {APP_PAGES, checkPage, type Kinds, listed, partsOf, readPicture} from '../../ground/desk/index.ts';

const places: Record<string, number> = {
  启动页: 0,
  悬赏大厅: 1,
  排盘页: 4,
  个人中心: 5,
  排行榜: 7,
  易圈106: 8,
  易圈108: 9,
};

/** Pages that show one thing, whose number stands behind the name. */
const PAGES_OF_ONE = {
  shop: '商品，如 shop?type=PRODUCT_ID&value=7',
  courseDetails: '课程，如 courseDetails?topicId=70001',
  activityDetail: '征文和视频活动，如 activityDetail?activityId=1',
};

/** Who sees it: those who answer others, or those who ask. */
const userTypes: Record<string, number> = {所有人: 0, 大师: 1, 普通用户: 2};

/** Missing until somebody has seen it. */
type Counts = Record<'shown' | 'clicked' | 'cast' | 'offered', number | null>;

const MORE =
  `｜页面名｜权重｜给谁看。位置：${Object.keys(places).join('、')}。` +
  `给谁看：${Object.keys(userTypes).join('、')}。页面名：${listed({...APP_PAGES, ...PAGES_OF_ONE})}`;

function read(note: string) {
  const [path = '', name = '', place = '', page = '', weight = '1', readers = '所有人'] = partsOf(note);
  if (!name || !Object.hasOwn(places, place) || !Object.hasOwn(userTypes, readers))
    refuse(`写法：图片路径｜名称｜位置，后面可以写${MORE}`);
  const [pageName, query] = page.split('?');
  checkPage(pageName, query ? PAGES_OF_ONE : APP_PAGES);
  return {
    ...readPicture(path),
    name,
    placeCode: places[place],
    userType: userTypes[readers],
    pageName,
    pageData: JSON.stringify(Object.fromEntries(new URLSearchParams(query))),
    weight: Math.max(0, Number(weight) || 0),
  };
}

export const advertDesk: Kinds = {
  adverts: {
    title: '广告',
    done: `SELECT *, at AS since FROM advert LEFT JOIN advertCount ON advType = 0 AND businessUniqueKey = id
      ORDER BY id DESC`,
    makes: {publish: {does: '发布广告', note: '图片路径｜名称｜位置', adds: MORE}},
    answers: {withdraw: {does: '撤下', undo: {never: '要再用就重新发布'}}},
    describe: ({name, shown, clicked, cast, offered}: {name: string} & Counts) =>
      `${name}（展示 ${shown ?? 0} 次，点击 ${clicked ?? 0} 次，之后起卦 ${cast ?? 0} 次，发布悬赏 ${offered ?? 0} 次）`,
    settle: ({id}: {id: number}, _answer, _note, {db}) => void db.run('DELETE FROM advert WHERE id = ?', id),
    make: (_answer, note, {db}) => void db.insert('advert', {...read(note), at: Date.now()}),
  },
};
