/*
 * Turns the raw values of a chart into what the help view shows: colours, one-character names and
 * marks. The colour and name getters go through `lookUp`, which yields an empty string for what
 * its table lacks, so callers need no checks of their own. The marks take two steps:
 * `getYongShenYao` picks the use god from a hexagram, and `getYaoShenStr` then compares each line
 * with that very object. Nothing here keeps state.
 */
import type {Fushen, Liuqing, LyGua, LyYao} from '../../../almanac/liuyao/index.ts';
import {elementColours} from '../../ground/skins/elements.ts';
import {colours} from '../../ground/skins/look.ts';
import {WuXing, Zhi} from './wuxing.ts';

/**
 * These numbers mean something only together with their field: 1 is the world line in `shiying`,
 * yang in `yingyang` and moving in `fadong`.
 */
const SHI = 1;
const YING = 2;
const YIN = 0;
const YANG = 1;
const JING = 0;
const DONG = 1;
const CHONG = 1;
const HE = 2;
const YOU_HUN = 1;
const GUI_HUN = 2;

/** A line, or the spirit hidden beneath one. */
export type YongShen = LyYao | Partial<Fushen>;

/**
 * The values are keys of `elementColours`, so a spirit's colour takes two look-ups: 青龙 gives 木,
 * and 木 gives the colour.
 */
const liuShen: Record<string, string> = {青龙: '木', 朱雀: '火', 勾陈: '土', 螣蛇: '土', 白虎: '金', 玄武: '水'};
const SHORT_LIUQIN: Record<string, string> = {妻财: '妻', 官鬼: '官', 父母: '父', 兄弟: '兄', 子孙: '孙'};

const THRIVING = '旺相';
const TOO_STRONG = '过旺';
const WEAK = '休囚死衰弱';

/**
 * `Object.hasOwn` keeps inherited keys out: a name such as `constructor` would otherwise return a
 * function.
 */
const lookUp = (table: Record<string, string>, name: string | undefined) =>
  name !== undefined && Object.hasOwn(table, name) ? table[name] : '';
/**
 * Without a relation the question becomes whether this is the world line. The `in` test is there
 * because a hidden spirit may have no `shiying`.
 */
const isBearer = (bearer: YongShen, liuqing: string | undefined) =>
  liuqing ? bearer.liuqing === liuqing : 'shiying' in bearer && bearer.shiying === SHI;

/** Says how the help view colours, shortens and marks the lines of a chart. Lines that aren't in its tables read as empty. */
export const guaxiangRules = {
  SHI,
  YING,
  YIN,
  YANG,
  JING,
  DONG,
  CHONG,
  HE,
  YOU_HUN,
  GUI_HUN,
  liuShen,

  getWXColor: (wuxing?: string) => lookUp(elementColours, wuxing),
  getZhiColor: (zhi?: string) => lookUp(elementColours, Zhi.diZhi.find(({name}) => name === zhi)?.wuxing),
  getLiuShenColor: (name?: string) => lookUp(elementColours, lookUp(liuShen, name)),
  getSimpleLiuQin: (liuqing?: string) => lookUp(SHORT_LIUQIN, liuqing),
  getSimpleLiuShen: (name?: string) => (lookUp(liuShen, name) ? name![0] : ''),

  getSimpleWangXiang(wangXiang?: string) {
    const marks = wangXiang?.split(',') ?? [];
    // Too strong and thriving share one sign here; only the colour below tells them apart.
    if (marks.includes(TOO_STRONG) || marks.includes(THRIVING)) return '旺';
    return marks.includes(WEAK) ? '衰' : '';
  },

  getWangXiangColor(wangXiang?: string) {
    const marks = wangXiang?.split(',') ?? [];
    // The order decides when several marks are present: "旺相,过旺" is red, not gold.
    if (marks.includes(TOO_STRONG)) return colours.red;
    if (marks.includes(THRIVING)) return colours.gold;
    return marks.includes(WEAK) ? colours.ink : '';
  },

  getDongYaoLogo(yao?: Pick<LyYao, 'fadong' | 'yingyang'>) {
    if (yao?.fadong !== DONG) return ' ';
    return yao.yingyang === YANG ? ' O' : ' X';
  },

  isExist: (record?: object | null) => Boolean(record && Object.keys(record).length),

  /** The line, or the hidden spirit, that bears this relation; if none does, the world line. */
  getYongShenYao(gua: Pick<LyGua, 'yaos'> | undefined, liuqing?: Liuqing | ''): YongShen | undefined {
    // The first match wins, and a line comes before the spirit beneath it. `isExist` skips an
    // absent or empty spirit, on which `in` could throw.
    for (const yao of gua?.yaos ?? []) {
      if (isBearer(yao, liuqing)) return yao;
      if (guaxiangRules.isExist(yao.fushen) && isBearer(yao.fushen, liuqing)) return yao.fushen;
    }
    // The second search has no relation, so it looks for the world line and can't call itself
    // again.
    return liuqing ? guaxiangRules.getYongShenYao(gua) : undefined;
  },

  /** The relation of a line to the use god. */
  getYaoShenStr(yongShen?: YongShen, yao?: YongShen) {
    if (!guaxiangRules.isExist(yongShen) || !guaxiangRules.isExist(yao)) return '';
    // Compared by identity, so a copy of the use god would be marked by its element instead.
    if (yongShen === yao) return '(用)';
    // The order of arguments matters: the line comes first. With a 水 use god, a 金 line gives (原)
    // and a 土 line gives (忌).
    switch (WuXing.getRelationOfWuxing(yao!.wuxing, yongShen!.wuxing)) {
      case WuXing.REL5_SHEN:
        // The sign is 元 when the use god is itself the world line, and 原 otherwise.
        return isBearer(yongShen!, undefined) ? '(元)' : '(原)';
      case WuXing.REL5_KE:
        return '(忌)';
      case WuXing.REL5_XIE:
        return '(仇)';
      default:
        return '';
    }
  },
};
