/**
 * Holds the Chinese words of the advice page, nested by language and section in the shape that
 * initI18n is given. `%{min}` and `%{max}` are placeholders for the limits and must keep their
 * names.
 */
const fateChangeAdvice = {
  title: '写改运建议',
  help: '说明',
  notice: '怎样写好改运建议',
  first: '建议',
  second: '第二条建议',
  another: '再写一条',
  drop: '不写第二条了',
  adviceContentTips: '具体、做得到的小事最有用',
  directionTitle: '方位（选填）',
  directionTips: '如：书桌朝东南',
  useTimeTitle: '时间（选填）',
  useTimeTips: '如：辰日早上',
  productTitle: '推荐的吉品',
  addProduct: '选一件吉品',
  changeProduct: '换一件',
  sameProduct: '另一条建议已经推荐了它',
  submit: '发给求测人',

  adviceContentValidError: '写 %{min} 到 %{max} 字',
  productError: '请推荐一件吉品',
  submitSuccess: '已发给求测人',
  notEdit: '没有改动',
};

export const fateAdviceTexts = {zh_CN: {bus: {fateChangeAdvice}}};
