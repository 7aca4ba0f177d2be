import {spellsSigns} from '../../ground/shell/I18n.ts';

/** Other charts have signs of the same name, which are spelled otherwise: 六合 is a union of branches there, and a spirit here. */
export const signName = (sign: string) => (sign && spellsSigns() ? `奇门${sign}` : sign);

/** The palaces as they lie on the page, the south above, by their number. */
export const ON_PAGE = [4, 9, 2, 3, 5, 7, 8, 1, 6];

export const DIRECTIONS = ['北', '西南', '东', '东南', '中', '西北', '西', '东北', '南'];

/** The spirit that stands with the leading star. */
export const CHIEF = '值符';
/** Explains the leading gate. */
export const ENVOY = '值使是当值的门，看事情怎么办。';

export const GODS: Record<string, string> = {
  值符: '八神之首。它到哪一宫，哪里就有贵人照应，遇凶也能减轻。',
  腾蛇: '主虚惊、缠绕，事情多变。',
  太阴: '主暗中相助、谋划，宜不声张。',
  六合: '主婚姻、合作、中介，与人和合。',
  白虎: '主争斗、伤病，来势刚猛。',
  玄武: '主暗昧、失窃、欺瞒，多留个心眼。',
  九地: '主稳固、长久，宜守。',
  九天: '主高远、张扬，宜进。',
};

export const STARS: Record<string, string> = {
  天蓬: '胆大敢冒险，大进大出，宜守不宜贪。',
  天芮: '病星，也主求学、拜师。',
  天冲: '主冲劲、竞争，来得快。',
  天辅: '文星，主学问、考试、教化。',
  天禽: '居中调和，四方都靠得上。',
  天心: '主医药、谋划、领头的人。',
  天柱: '主口才，也主破败，宜藏不宜露。',
  天任: '主稳重、田土，肯帮人。',
  天英: '主名声、文采，也主急躁。',
};

export const DOORS: Record<string, string> = {
  休门: '主休养、见贵人、说和，平顺。',
  生门: '主生财、开业、置业，求利最好。',
  伤门: '主损伤、竞争，宜讨债、追捕。',
  杜门: '主阻隔、隐藏，宜躲避、保密。',
  景门: '主文书、考试、宴请，热闹而不长久。',
  死门: '主停滞、了结，也主土地，不宜开新事。',
  惊门: '主惊扰、口舌、官司。',
  开门: '主开张、上任、远行，事情敞开来办。',
};

/** Signs of the heaven, as they are read in a palace. */
export const STEMS: Record<string, string> = {
  戊: '戊主钱财、资本。',
  己: '己主谋划、私心。',
  庚: '庚主阻隔、对手。',
  辛: '辛主过失、改变。',
  壬: '壬主流动、牵绊。',
  癸: '癸主收尾、隐情。',
  丁: '丁是星奇，主文书、机会。',
  丙: '丙是月奇，主威权、破局。',
  乙: '乙是日奇，主希望、调和。',
};

/** A stem of heaven above one of earth, where the two have a name of their own. */
export const MEETINGS: Record<string, string> = {
  戊丙: '青龙返首：动作大利。',
  丙戊: '飞鸟跌穴：不费力而有所得。',
  乙辛: '青龙逃走：防人财走失。',
  辛乙: '白虎猖狂：宜静不宜动。',
  丁癸: '朱雀投江：音信难通，文书有失。',
  癸丁: '腾蛇夭矫：多虚惊，文书有阻。',
  丙庚: '荧入太白：对手会退，防失窃。',
  庚丙: '太白入荧：对手会来，宜守。',
  庚癸: '大格：路上有阻，行人难到。',
  庚壬: '小格：出行多周折。',
  庚己: '刑格：避开官司。',
};

export const REPEATED = '天盘与地盘同干，叫伏吟：宜守不宜进。';
export const AT_HOME = '这是它的本宫，力量最足。';
/** Across from its home. */
export const OPPOSED = '它在本宫的对面，叫反吟：事情容易反复。';
export const VOID = '这一宫落空，好坏先打折扣，出空再应。';
export const HORSE = '驿马在此，主动、主快。';

/** The effect of a gate on its palace, by the relation of their elements. */
export const GATE_TO_PALACE: Record<number, string> = {
  0: '门与宫同属一行，叫比和，事情平稳。',
  1: '门生宫，叫和，事情顺着走。',
  [-1]: '宫生门，叫义，声势更大。',
  [-3]: '门克宫，叫迫，好事难成，坏事更甚。',
  [-2]: '宫克门，叫制，好坏都减力。',
};

export const ELEMENTS = {
  doors: {休门: '水', 生门: '土', 伤门: '木', 杜门: '木', 景门: '火', 死门: '土', 惊门: '金', 开门: '金'} as Record<
    string,
    string
  >,
  palaces: ['水', '土', '木', '木', '土', '金', '金', '土', '火'],
};
