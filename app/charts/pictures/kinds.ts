import Cat from 'lucide-react-native/icons/cat';
import Hand from 'lucide-react-native/icons/hand';
import House from 'lucide-react-native/icons/house';
import ScanFace from 'lucide-react-native/icons/scan-face';
import type {ComponentType} from 'react';
import {SexEnum} from '../paipan/index.ts';

/** Second-level categories of picture readings: they tell the kind, and for all but floor plans the sex. */
const MAN_PALM = 20001;
const MAN_FACE = 20003;
const MALE_PET = 20005;
const FLOOR_PLAN = 20007;

const isEither = (first: number) => (type2: number) => type2 === first || type2 === first + 1;

export const XsPaiPanUtil = {
  isMianXiang: isEither(MAN_FACE),
  isPetMianXiang: isEither(MALE_PET),
  isHuXing: (type2: number) => type2 === FLOOR_PLAN,

  /** The category of the same kind for this sex; none for a sex that nobody has told. */
  getXsPanType2ByType2AndSex(type2: number, sex: number) {
    if (type2 === FLOOR_PLAN) return type2;
    const first = [MAN_PALM, MAN_FACE, MALE_PET].find(start => isEither(start)(type2));
    if (first === undefined) return undefined;
    return sex === SexEnum.man ? first : sex === SexEnum.woman ? first + 1 : undefined;
  },
};

type Kind = {
  title: string;
  question: string;
  /** How the pictures have to be: what fills the frame, and what to heed. */
  sample: ComponentType<any>;
  tips: string[];
  /** The things that masters see in them. */
  reads: string;
  sexes: readonly [string, string];
};

const people = ['男', '女'] as const;

/** The needs of a reading of each kind. */
export function kindOf(type2: number): Kind {
  if (XsPaiPanUtil.isHuXing(type2))
    return {
      title: '户型图',
      question: '这套房子住着怎么样？',
      sample: House,
      reads: '看大门、卧室、厨房和卫生间的位置，再和房子的朝向、建成时间合起来看。',
      tips: ['户型图要完整，看得清门窗和厨卫', '标出正北方向，或在下面选房子的朝向', '有外景照片可以一起放上'],
      sexes: people,
    };
  if (XsPaiPanUtil.isMianXiang(type2))
    return {
      title: '面相',
      question: '我的面相怎么样？',
      sample: ScanFace,
      reads: '看额头、中庭和下巴三停，再看五官和气色。',
      tips: ['正面一张，侧面一张，露出额头和耳朵', '不化妆、不美颜，表情自然', '白天靠窗拍，脸上没有阴影'],
      sexes: people,
    };
  if (XsPaiPanUtil.isPetMianXiang(type2))
    return {
      title: '宠物面相',
      question: '它和我合得来吗？',
      sample: Cat,
      reads: '看五官、毛色和体态，也看它和主人合不合。',
      tips: ['正脸一张，五官清楚', '身体和尾巴再拍一张'],
      sexes: ['公', '母'],
    };
  return {
    title: '手相',
    question: '我的手相怎么样？',
    sample: Hand,
    reads: '看掌形和掌丘，再看生命线、智慧线、感情线这三条主线。',
    tips: ['左右手各拍一张，手心向上，五指自然分开', '整个手掌和手腕都要拍进去', '白天靠窗拍，纹路才清楚'],
    sexes: people,
  };
}

export const DIRECTIONS = [
  '坐北朝南',
  '坐南朝北',
  '坐西朝东',
  '坐东朝西',
  '坐西北朝东南',
  '坐东南朝西北',
  '坐东北朝西南',
  '坐西南朝东北',
  '不清楚',
];
