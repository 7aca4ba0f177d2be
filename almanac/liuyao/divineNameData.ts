/**
 * The eight palaces. A code reads from the top line down, 1 for yang. A palace begins with its pure hexagram, and every
 * next one turns another line: one to five from the bottom, then back to the fourth, then the whole lower trigram.
 */
export const divineNameData = [
  {
    gongName: '乾宫',
    gongValue: [
      {name: '乾为天', value: '111111'},
      {name: '天风姤', value: '111110'},
      {name: '天山遁', value: '111100'},
      {name: '天地否', value: '111000'},
      {name: '风地观', value: '110000'},
      {name: '山地剥', value: '100000'},
      {name: '火地晋', value: '101000'},
      {name: '火天大有', value: '101111'},
    ],
  },
  {
    gongName: '兑宫',
    gongValue: [
      {name: '兑为泽', value: '011011'},
      {name: '泽水困', value: '011010'},
      {name: '泽地萃', value: '011000'},
      {name: '泽山咸', value: '011100'},
      {name: '水山蹇', value: '010100'},
      {name: '地山谦', value: '000100'},
      {name: '雷山小过', value: '001100'},
      {name: '雷泽归妹', value: '001011'},
    ],
  },
  {
    gongName: '离宫',
    gongValue: [
      {name: '离为火', value: '101101'},
      {name: '火山旅', value: '101100'},
      {name: '火风鼎', value: '101110'},
      {name: '火水未济', value: '101010'},
      {name: '山水蒙', value: '100010'},
      {name: '风水涣', value: '110010'},
      {name: '天水讼', value: '111010'},
      {name: '天火同人', value: '111101'},
    ],
  },
  {
    gongName: '震宫',
    gongValue: [
      {name: '震为雷', value: '001001'},
      {name: '雷地豫', value: '001000'},
      {name: '雷水解', value: '001010'},
      {name: '雷风恒', value: '001110'},
      {name: '地风升', value: '000110'},
      {name: '水风井', value: '010110'},
      {name: '泽风大过', value: '011110'},
      {name: '泽雷随', value: '011001'},
    ],
  },
  {
    gongName: '巽宫',
    gongValue: [
      {name: '巽为风', value: '110110'},
      {name: '风天小畜', value: '110111'},
      {name: '风火家人', value: '110101'},
      {name: '风雷益', value: '110001'},
      {name: '天雷无妄', value: '111001'},
      {name: '火雷噬嗑', value: '101001'},
      {name: '山雷颐', value: '100001'},
      {name: '山风蛊', value: '100110'},
    ],
  },
  {
    gongName: '坎宫',
    gongValue: [
      {name: '坎为水', value: '010010'},
      {name: '水泽节', value: '010011'},
      {name: '水雷屯', value: '010001'},
      {name: '水火既济', value: '010101'},
      {name: '泽火革', value: '011101'},
      {name: '雷火丰', value: '001101'},
      {name: '地火明夷', value: '000101'},
      {name: '地水师', value: '000010'},
    ],
  },
  {
    gongName: '艮宫',
    gongValue: [
      {name: '艮为山', value: '100100'},
      {name: '山火贲', value: '100101'},
      {name: '山天大畜', value: '100111'},
      {name: '山泽损', value: '100011'},
      {name: '火泽睽', value: '101011'},
      {name: '天泽履', value: '111011'},
      {name: '风泽中孚', value: '110011'},
      {name: '风山渐', value: '110100'},
    ],
  },
  {
    gongName: '坤宫',
    gongValue: [
      {name: '坤为地', value: '000000'},
      {name: '地雷复', value: '000001'},
      {name: '地泽临', value: '000011'},
      {name: '地天泰', value: '000111'},
      {name: '雷天大壮', value: '001111'},
      {name: '泽天夬', value: '011111'},
      {name: '水天需', value: '010111'},
      {name: '水地比', value: '010000'},
    ],
  },
];
