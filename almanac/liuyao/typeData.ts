import {PICTURES} from './categories.ts';

type QuestionType = {
  name: string;
  value: number;
  values: {name: string; value: number}[];
  /** The hint of the number input, where a number is what is asked about. */
  text?: string;
};

/** Second-level values are numbered on from a hundred times the first. */
const type = (value: number, name: string, second: string, text?: string): QuestionType => ({
  name,
  value,
  values: second.split(' ').map((name, index) => ({name, value: value * 100 + index + 1})),
  ...(text && {text}),
});

const LOVE = '感情发展 对方心意 能否复合 婚姻状况 桃花缘分 相亲结果';

/**
 * What people ask about, on two levels. The order is that of every list; the entry that stands for "not chosen" comes first,
 * so that pickers start on it.
 */
export const typeData: readonly QuestionType[] = [
  {name: '忽略', value: 0, values: [{name: '忽略', value: 0}]},
  // Its second-level values also tell the sex.
  {
    name: '手相/户型图',
    value: PICTURES,
    values: ['男士手相', '女士手相', '男士面相', '女士面相', '公宠面相', '母宠面相', '户型图'].map((name, index) => ({
      name,
      value: PICTURES + index,
    })),
  },
  type(3, '感情/婚姻(女)', LOVE),
  type(2, '感情/婚姻(男)', LOVE),
  type(4, '财运/生意', '近期财运 生意盈亏 合作投资 借贷讨债 开店选址'),
  type(25, '号码预测', '手机号码 车牌号码 门牌号码 其它号码', '请输入要预测的号码'),
  type(1, '事业官运', '事业发展 升职 工作调动 工作去留 人事关系'),
  type(10, '周运势/短期运', '本周运势 今日运势 本月运势'),
  type(9, '终身运/年运', '今年运势 明年运势 终身运势'),
  type(6, '学业/考试', '考试成绩 升学 公职考试 资格考试 留学'),
  type(28, '杂占/其它', '其它事情 选择取舍 人际往来 宠物'),
  type(15, '求职应聘', '能否录用 何时有工作 单位好坏'),
  type(7, '疾病/医药', '病情发展 手术平安 就医用药 家人健康'),
  type(26, '股票期货外汇', '股票 基金 期货 外汇'),
  type(5, '怀孕/子女缘', '能否怀孕 胎儿平安 子女近况'),
  type(11, '官司诉讼', '诉讼胜负 能否和解 纠纷处理'),
  type(18, '家宅风水', '住宅吉凶 买房卖房 租房 搬家装修'),
  type(13, '找寻失物', '能否找回 失物方位 走失宠物'),
  type(12, '出行平安', '出行平安 行程顺利 签证'),
  type(27, '姓名', '姓名吉凶 改名 公司名称'),
  type(8, '天气', '是否下雨 何时放晴'),
  type(17, '消息联络', '有无消息 消息真假 能否联系上'),
  type(16, '行人归来', '何时归来 是否平安'),
];

/** The questions for a six-line chart: all but those that are read from pictures. */
export const lyTypeData = typeData.filter(({value}) => value !== PICTURES);

export const typeDataTitle = ['类别', '方向'];

const IGNORED = typeData[0];

export const isType1 = (type1: number) => typeData.some(({value}) => value === type1);

/** The names of a category; a value that the tree doesn't know reads as not chosen. */
export function typeNames(type1: number, type2: number) {
  const first = typeData.find(({value}) => value === type1) ?? IGNORED;
  const second = first.values.find(({value}) => value === type2) ?? IGNORED;
  return {type1Name: first.name, type2Name: second.name};
}
