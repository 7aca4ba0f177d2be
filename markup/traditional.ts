type Library = typeof import('opencc-js');

/** Words that stay as they are: each stands for itself. */
const kept = (words: string) => words.split(' ').map((word): [string, string] => [word, word]);

/** Most signs are written alike in both ways of writing. `signs` names the others. */
const put = (words: string, signs: Record<string, string>) =>
  words.split(' ').map((word): [string, string] => [word, word.replace(/./gu, sign => signs[sign] ?? sign)]);

/**
 * How our craft writes signs that its dictionary knows from everyday life: a stem isn't a trunk, a branch of the hours not ugly, and
 * when lines clash, nobody dashes anywhere.
 */
const SIGNS: [string, string][] = [
  ...kept('丑 咸 占 凶 回音 合中 占病 丑化辰 丑化戌'),
  ...put('冲 六冲 逢冲 冲起 冲开 冲破 冲动元神 冲动忌神 冲动旺相', {冲: '沖', 动: '動', 开: '開'}),
  ...put('冲突 冲击 冲刺 冲劲 冲动 冲锋 冲撞 冲出 冲进 冲上 冲过 冲向 冲昏 太冲动 敢冲 缓冲', {
    冲: '衝',
    击: '擊',
    劲: '勁',
    动: '動',
    锋: '鋒',
    进: '進',
    过: '過',
    缓: '緩',
  }),
  ...put('占用 占钱 占地 占有 占据 占领 霸占 侵占 占便宜 占上风', {占: '佔', 钱: '錢', 据: '據', 领: '領', 风: '風'}),
  ...put(
    '生克 受克 相克 来克 去克 被克 逢克 化克 刑克 冲克 带克 忘克 回头克 克世 克应 克用 克我 我克 克者 克它 克忌 克元 克原 克伏 克飞 克妻 克夫 ' +
      '克父 克官 克兄 克子 克泄 克动 克不动 克宫 克门 克出 宫克 门克 金克木 木克土 土克水 水克火 火克金 合中带克',
    {克: '剋', 来: '來', 带: '帶', 头: '頭', 应: '應', 飞: '飛', 动: '動', 宫: '宮', 门: '門', 冲: '沖'},
  ),
  // A branch, an element or a line stands beside these signs only in our craft.
  ...[...'子丑寅卯辰巳午未申酉戌亥金木水火土日月世爻鬼神星'].flatMap((one): [string, string][] => [
    [`${one}克`, `${one}剋`],
    [`${one}冲`, `${one}沖`],
    [`克${one}`, `剋${one}`],
    [`冲${one}`, `沖${one}`],
  ]),
  ...put('占一 占两 占三 占几 占得 占了 占过 占到', {两: '兩', 几: '幾', 过: '過'}),
  ...put('舍其 舍错 舍旺 舍衰 舍空 舍静 舍动', {舍: '捨', 错: '錯', 静: '靜', 动: '動'}),
  ...put('赞 点赞', {赞: '讚', 点: '點'}),
  ...put('年干 月干 日干 时干 藏干 天干 同干', {时: '時'}),
  ...put('别只 别只靠', {别: '別'}),
  ...put('回复 写回复 要回复', {复: '覆', 写: '寫'}),
  ...put('天后', {后: '後'}),
  ...put('复合 生发 并入驻 回归 回到 盘回到 再签 签死', {
    复: '復',
    发: '發',
    并: '並',
    盘: '盤',
    驻: '駐',
    归: '歸',
    签: '簽',
  }),
];

/** An office dictionary replaces these by words that say something else here: news by data, publishing by releasing. */
const SPELLING: [string, string][] = [
  ...kept('泄 消息 音信 算法 註銷 綁定 發佈 權限 參數 聲明 免責聲明 查看 打開 微信號 高級 手機號碼 重載德 在線邊上'),
  ['審覈', '審核'],
  ['賬', '帳'],
];

/** What the app itself calls otherwise where traditional Chinese is read. People's words stay theirs. */
const VOCABULARY: [string, string][] = [
  ['退出登錄', '登出'],
  ['手機號', '手機號碼'],
  ['郵箱', '信箱'],
  ['提現', '提領'],
  ['充值', '儲值'],
  ['反饋', '回饋'],
  ['公曆', '國曆'],
  ['戶型', '格局'],
  ['豎屏', '直式'],
  ['橫屏', '橫式'],
  ['錄屏', '螢幕'],
  ['攝像頭', '相機'],
  ['二維碼', 'QR Code'],
  ['應聘', '應徵'],
  ['拉黑', '封鎖'],
  ['頭像', '大頭貼'],
  ['內存儲', '內儲存'],
  ['全屏', '全螢幕'],
  ['撤銷', '復原'],
  ['認證已撤銷', '認證已撤銷'],
  ['名單裏撤銷', '名單裏取消'],
  ['穩定運行', '穩定運作'],
  ['數字內容', '數位內容'],
  ['添加新地址', '新增地址'],
  ['“', '「'],
  ['”', '」'],
];

/** Most readers of traditional Chinese live where other numbers are called for help. */
const HELP: [string, string][] = [
  ['報警（110）', '報警（中國大陸 110）'],
  ['發消息請家人報警，國內打 110', '傳訊息請家人報警（中國大陸 110）'],
  ['中國公民在國外，還能打', '中國大陸公民在國外，還能打'],
  ['打 96110 問一問', '打當地的反詐專線問一問（中國大陸 96110）'],
  ['打 120', '叫救護車（中國大陸 120）'],
  ['打 110', '報警（中國大陸 110）'],
  ['打 119', '打當地的火警電話（中國大陸 119）'],
  ['發短信到 12110', '傳簡訊給當地警方（中國大陸 12110）'],
  ['公安不會讓您', '警察不會讓您'],
  ['打 12356', '打當地的求助熱線（中國大陸 12356）'],
  ['12356 有', '當地的求助熱線（中國大陸 12356）有'],
  ['打 96110', '打當地的反詐專線（中國大陸 96110）'],
  // The words of a button that calls it.
  ...['110', '119', '120', '12356', '96110'].map((number): [string, string] => [
    `撥打 ${number}`,
    `撥打中國大陸 ${number}`,
  ]),
];

/**
 * Turns simplified Chinese into the traditional one of `to`, with our words before those of the library: in the step that spells the
 * signs, and in those that follow.
 */
export function traditionalBy({ConverterFactory, Locale}: Library, to: string): (text: string) => string {
  const [signs] = Locale.from.cn as unknown[][];
  const later = Locale.to[to as 'twp'] as unknown[][];
  const ours = [...SPELLING, ...(to.endsWith('p') ? [...VOCABULARY, ...HELP] : [])];
  return ConverterFactory([[SIGNS, ...signs]] as any, later.map(dictionaries => [ours, ...dictionaries]) as any);
}
