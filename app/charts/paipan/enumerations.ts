import {typeData} from '../../../almanac/liuyao/typeData.ts';
import {twoWay} from '../../ground/shell/twoWay.ts';

type Values<Enumeration> = Extract<Enumeration[keyof Enumeration & string], number>;

export const PaiPanTypeId = twoWay({ly: 0, bz: 1, xs: 2, zw: 3, jm: 4, qm: 5});
export type PaiPanTypeId = Values<typeof PaiPanTypeId>;

export const SexEnum = twoWay({man: 1, woman: 2, secret: 3});
export type SexEnum = Values<typeof SexEnum>;
export const sexNames: Record<number, string> = {[SexEnum.man]: '男', [SexEnum.woman]: '女'};

export const ReleaseMode = twoWay({default: 0, peoples: 1, personal: 2, grab: 4});

/** The `paipantype` of a chart that nobody has been asked about, and of one that was put to a single master. */
export const PLAIN = 1;
export const TO_ONE_MASTER = 2;

/** The `offerState` of a question while masters can answer it for its reward. */
export const RUNNING = 1;

/** Casting methods of six-line charts. */
export const qiguaType = {
  MANNUAL: 1,
  APPOINTED: 2,
  SINGULAR: 3,
  EVEN: 4,
  TIME: 5,
  AUTOMATED: 6,
  DIVINENAME: 8,
  HANZI: 9,
  SHAKE: 10,
} as const;

/** The methods as pickers list them, and as chart rows name them. */
export const lyQiguaType = [
  {name: '在线起卦', value: qiguaType.APPOINTED},
  {name: '手工指定', value: qiguaType.MANNUAL},
  {name: '电脑自动', value: qiguaType.AUTOMATED},
  {name: '时间起卦', value: qiguaType.TIME},
  {name: '单数起卦', value: qiguaType.SINGULAR},
  {name: '双数起卦', value: qiguaType.EVEN},
  {name: '汉字起卦', value: qiguaType.HANZI},
  {name: '卦名起卦', value: qiguaType.DIVINENAME},
  {name: '摇动起卦', value: qiguaType.SHAKE},
];

/** The category filter of searches, by first-level value: -1 is every category. */
export const searchMenuData = [{name: '全部', value: -1}, ...typeData.slice(1), typeData[0]].map(({name, value}) => ({
  name,
  value,
}));
