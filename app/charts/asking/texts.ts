/**
 * Gives the asking feature its Chinese words, reached as `bus.asking.` plus the key, so a renamed
 * key must change in its callers too.
 */
const asking = {
  title: '求测',
  question: '占问',
  phone: '手机号码',
  phoneHint: '要预测的 11 位号码',
  day: '哪一天',
  birth: '出生日期',
  sex: '性别',
  start: '开始',
  toss: '去摇卦',
  login: '登录后开始求测',

  noSex: '请选择性别',
  noPhone: '请输入手机号码',
  shortPhone: '手机号码是 11 位',
  noBirth: '请选择出生日期',
  pastDay: '只能选今天或以后的日子',

  reminder: '想清楚一件事再问。一事一占，同一件事不要反复起卦。',

  others: '大家在问',
  all: '全部',
  answers: '%{count} 个回答',
  none: '还没有人问过这一类，来问第一个吧',
};

export const askingTexts = {zh_CN: {bus: {asking}}};
