import type {BaziGuaxiang, Element} from '../bazi/index.ts';
import {natureOf} from './nature.ts';
import type {Fortune} from './report.ts';

/** The trigram of each digit on the square of nine, its bottom line as the lowest bit. 5 stands in the middle and has none, nor has 0. */
const TRIGRAMS: Record<string, number> = {1: 2, 2: 0, 3: 1, 4: 6, 6: 7, 7: 3, 8: 4, 9: 5};
/** As the river map gives them. */
const ELEMENTS_OF_DIGITS: Element[] = [...'土水火木金土水火木金'] as Element[];

/** The lines in which two trigrams differ give the star. */
const STARS = [
  {name: '伏位', isGood: true, says: '稳得住、耐得烦，宜守成'},
  {name: '祸害', isGood: false, says: '口才好也惹口舌，话到嘴边留半句'},
  {name: '绝命', isGood: false, says: '敢赌敢冲，钱来去都快，投资要有人把关'},
  {name: '天医', isGood: true, says: '正财与善缘，心地宽，遇事有人帮'},
  {name: '生气', isGood: true, says: '乐观有人缘，机会常从朋友那里来'},
  {name: '六煞', isGood: false, says: '细腻多情，容易为感情和面子花钱'},
  {name: '五鬼', isGood: false, says: '点子新、变化大，适合创意，不适合签死合同'},
  {name: '延年', isGood: true, says: '有担当，别人放心把事交给您'},
];

export const isPhoneNumber = (text: string) => /^1\d{10}$/.test(text);

/** The stars that a number runs through, from its first digit to its last. */
export function starsOfNumber(number: string) {
  const digits = [...number].filter(digit => digit in TRIGRAMS);
  return digits.slice(1).map((digit, index) => {
    const pair = digits[index] + digit;
    return {pair, ...STARS[TRIGRAMS[digits[index]] ^ TRIGRAMS[digit]]};
  });
}

/** The last digits are the ones that people remember, and that speak loudest. */
const TAIL = 4;

/** Reports are shown around, and a number is nobody else's business. */
export const maskedNumber = (number: string) => `${number.slice(0, 3)}****${number.slice(-TAIL)}`;

export function phoneFortune(chart: BaziGuaxiang, number: string): Fortune {
  const {day, element, useful, harmful} = natureOf(chart);
  const stars = starsOfNumber(number);
  const goods = stars.filter(({isGood}) => isGood).length;
  const kinds = [...Map.groupBy(stars, ({name}) => name).values()].toSorted((a, b) => b.length - a.length);
  const tail = starsOfNumber(number.slice(-TAIL));
  const [last] = tail.toReversed();
  const elements = [...number].map(digit => ELEMENTS_OF_DIGITS[Number(digit)]);
  const share = (wanted: Element[]) => elements.filter(each => wanted.includes(each)).length;
  const [good, bad] = [share(useful), share(harmful)];
  return {
    title: maskedNumber(number),
    summary: `${stars.length} 组磁场里 ${goods} 组吉，${good >= bad ? '与您的八字相合' : '与您的八字不太合拍'}`,
    sections: [
      {
        title: '号码的磁场',
        texts: kinds.map(([{name, isGood, says}, ...rest]) => {
          const pairs = [name, ...rest].length;
          return `${name}（${isGood ? '吉' : '凶'}）${pairs} 组：${says}。`;
        }),
      },
      ...(last
        ? [
            {
              title: '尾号',
              texts: [`后四位 ${number.slice(-TAIL)} 收在${last.name}，${last.says}。结尾的一组影响最久。`],
            },
          ]
        : []),
      {
        title: '与您的八字',
        texts: [
          `您是${day}${element}日主，喜${useful.join('、')}。十一个数字里有 ${good} 个属您喜的五行，${bad} 个属您忌的。${
            good >= bad
              ? '这个号码用着顺，不必换。'
              : `再选号码时，多要 ${digitsOf(useful)}，少要 ${digitsOf(harmful)}。`
          }`,
        ],
      },
    ],
  };
}

const digitsOf = (elements: Element[]) =>
  ELEMENTS_OF_DIGITS.flatMap((element, digit) => (elements.includes(element) ? digit : [])).join('、');
