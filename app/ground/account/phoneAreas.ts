import {I18n, readable} from '../shell/I18n.ts';

/**
 * Countries by the first letter of their Chinese names, each with its calling code, as Google's table of phone numbers has them
 * (October 2026).
 */
const TABLE = {
  A: '阿尔巴尼亚355 阿尔及利亚213 阿富汗93 阿根廷54 阿拉伯联合酋长国971 阿鲁巴297 阿曼968 阿塞拜疆994 埃及20 埃塞俄比亚251 爱尔兰353 爱沙尼亚372 安道尔376 安哥拉244 安圭拉1 安提瓜和巴布达1 奥地利43 奥兰群岛358 澳大利亚61',
  B: '巴巴多斯1 巴布亚新几内亚675 巴哈马1 巴基斯坦92 巴拉圭595 巴勒斯坦领土970 巴林973 巴拿马507 巴西55 白俄罗斯375 百慕大1 保加利亚359 北马里亚纳群岛1 北马其顿389 贝宁229 比利时32 冰岛354 波多黎各1 波兰48 波斯尼亚和黑塞哥维那387 玻利维亚591 伯利兹501 博茨瓦纳267 不丹975 布基纳法索226 布隆迪257',
  C: '朝鲜850 赤道几内亚240',
  D: '丹麦45 德国49 东帝汶670 多哥228 多米尼加共和国1 多米尼克1',
  E: '俄罗斯7 厄瓜多尔593 厄立特里亚291',
  F: '法国33 法罗群岛298 法属波利尼西亚689 法属圭亚那594 法属圣马丁590 梵蒂冈39 菲律宾63 斐济679 芬兰358 佛得角238 福克兰群岛500',
  G: '冈比亚220 刚果（布）242 刚果（金）243 哥伦比亚57 哥斯达黎加506 格林纳达1 格陵兰299 格鲁吉亚995 根西岛44 古巴53 瓜德罗普590 关岛1 圭亚那592',
  H: '哈萨克斯坦7 海地509 韩国82 荷兰31 荷属加勒比区599 荷属圣马丁1 黑山382 洪都拉斯504',
  J: '基里巴斯686 吉布提253 吉尔吉斯斯坦996 几内亚224 几内亚比绍245 加拿大1 加纳233 加蓬241 柬埔寨855 捷克420 津巴布韦263',
  K: '喀麦隆237 卡塔尔974 开曼群岛1 科科斯（基林）群岛61 科摩罗269 科索沃383 科特迪瓦225 科威特965 克罗地亚385 肯尼亚254 库克群岛682 库拉索599',
  L: '拉脱维亚371 莱索托266 老挝856 黎巴嫩961 立陶宛370 利比里亚231 利比亚218 列支敦士登423 留尼汪262 卢森堡352 卢旺达250 罗马尼亚40',
  M: '马达加斯加261 马恩岛44 马尔代夫960 马耳他356 马拉维265 马来西亚60 马里223 马绍尔群岛692 马提尼克596 马约特262 毛里求斯230 毛里塔尼亚222 美国1 美属萨摩亚1 美属维尔京群岛1 蒙古976 蒙特塞拉特1 孟加拉国880 秘鲁51 密克罗尼西亚691 缅甸95 摩尔多瓦373 摩洛哥212 摩纳哥377 莫桑比克258 墨西哥52',
  N: '纳米比亚264 南非27 南苏丹211 瑙鲁674 尼加拉瓜505 尼泊尔977 尼日尔227 尼日利亚234 纽埃683 挪威47 诺福克岛672',
  P: '帕劳680 葡萄牙351',
  R: '日本81 瑞典46 瑞士41',
  S: '萨尔瓦多503 萨摩亚685 塞尔维亚381 塞拉利昂232 塞内加尔221 塞浦路斯357 塞舌尔248 沙特阿拉伯966 圣巴泰勒米590 圣诞岛61 圣多美和普林西比239 圣赫勒拿290 圣基茨和尼维斯1 圣卢西亚1 圣马力诺378 圣皮埃尔和密克隆群岛508 圣文森特和格林纳丁斯1 斯里兰卡94 斯洛伐克421 斯洛文尼亚386 斯瓦尔巴和扬马延47 斯威士兰268 苏丹249 苏里南597 所罗门群岛677 索马里252',
  T: '塔吉克斯坦992 泰国66 坦桑尼亚255 汤加676 特克斯和凯科斯群岛1 特立尼达和多巴哥1 突尼斯216 图瓦卢688 土耳其90 土库曼斯坦993 托克劳690',
  W: '瓦利斯和富图纳681 瓦努阿图678 危地马拉502 委内瑞拉58 文莱673 乌干达256 乌克兰380 乌拉圭598 乌兹别克斯坦998',
  X: '西班牙34 西撒哈拉212 希腊30 新加坡65 新喀里多尼亚687 新西兰64 匈牙利36 叙利亚963',
  Y: '牙买加1 亚美尼亚374 也门967 伊拉克964 伊朗98 以色列972 意大利39 印度91 印度尼西亚62 英国44 英属维尔京群岛1 英属印度洋领地246 约旦962 越南84',
  Z: '中国大陆86 中国香港852 中国澳门853 中国台湾886 赞比亚260 泽西岛44 乍得235 直布罗陀350 智利56 中非共和国236',
};

export type Area = {name: string; code: string};
export type Section = {letter: string; areas: Area[]};

const areaOf = (entry: string): Area => {
  const [, name, code] = /^(\D+)(\d+)$/.exec(entry)!;
  return {name, code};
};

const sections = Object.entries(TABLE).map(
  ([letter, areas]): Section => ({letter, areas: areas.split(' ').map(areaOf)}),
);

/** In other languages countries have other names, and stand in another order. */
function inUserLanguage(): Section[] {
  if (I18n.getLanguage().startsWith('zh')) return sections;
  const areas = sections.flatMap(each => each.areas).map(({name, code}) => ({name: readable(name), code}));
  areas.sort((one, other) => one.name.localeCompare(other.name));
  // Åland stands among the names with A.
  return [...Map.groupBy(areas, ({name}) => name.normalize('NFD')[0])].map(([letter, named]) => ({
    letter,
    areas: named,
  }));
}

/** What people call them in any language, and never a part of another name. */
const SHORT: Record<string, string> = {uk: '英国', us: '美国', usa: '美国', uae: '阿拉伯联合酋长国'};

/** Finds areas by a part of their name or code. Without a match all of them are shown again. */
export function findAreas(words = ''): Section[] {
  const all = inUserLanguage();
  const wanted = words.toLowerCase();
  const short = SHORT[wanted] && readable(SHORT[wanted]);
  const isWanted = ({name, code}: Area) =>
    short ? name === short : name.toLowerCase().includes(wanted) || code.includes(wanted);
  const found = all
    .map(({letter, areas}) => ({letter, areas: areas.filter(isWanted)}))
    .filter(({areas}) => areas.length);
  return found.length ? found : all;
}
