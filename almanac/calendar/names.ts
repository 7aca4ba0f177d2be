import {modulo} from './modulo.ts';

export const STEMS = ['甲', '乙', '丙', '丁', '戊', '己', '庚', '辛', '壬', '癸'];
export const BRANCHES = ['子', '丑', '寅', '卯', '辰', '巳', '午', '未', '申', '酉', '戌', '亥'];
export const ANIMALS = ['鼠', '牛', '虎', '兔', '龙', '蛇', '马', '羊', '猴', '鸡', '狗', '猪'];

/** In the order of the civil year, from January on. */
export const TERMS = (
  '小寒 大寒 立春 雨水 惊蛰 春分 清明 谷雨 立夏 小满 芒种 夏至 ' +
  '小暑 大暑 立秋 处暑 白露 秋分 寒露 霜降 立冬 小雪 大雪 冬至'
).split(' ');

const LUNAR_MONTHS = ['正', '二', '三', '四', '五', '六', '七', '八', '九', '十', '冬', '腊'];
const DIGITS = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十'];

/** Stem and branch of a place in the sixty-pair cycle, 0 for 甲子. */
export function pairName(pair: number): string {
  return STEMS[modulo(pair, 10)] + BRANCHES[modulo(pair, 12)];
}

export function animalOfYear(year: number): string {
  return ANIMALS[modulo(year - 4, 12)];
}

export function lunarMonthName(month: number, isLeap = false): string {
  return `${isLeap ? '闰' : ''}${LUNAR_MONTHS[month - 1]}月`;
}

export function lunarDayName(day: number): string {
  if (day === 20) return '二十';
  if (day === 30) return '三十';
  return (day <= 10 ? '初' : day < 20 ? '十' : '廿') + DIGITS[(day - 1) % 10];
}
