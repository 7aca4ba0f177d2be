/*
 * Checks the rules behind a chart's page without drawing anything: plain records go in, and the
 * answers are compared with literal words, links and flags. Many of the expected strings are the
 * finished Chinese texts, so a change to a wording fails here as surely as a change to a rule. Two
 * tests work on objects with state, the dialog for gaps and the question form, and there the order
 * of calls is part of what is tested. Tests of marks and of copied text cast real charts from
 * fixed times.
 */
import {beforeAll, expect, test} from 'vitest';
import {castLiuyao} from '../../../almanac/liuyao/castLiuyao.ts';
import {categoryText, type PaiPan, type PaiPanPage} from '../paipan/index.ts';
import {Config} from './Config.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {chartText} from './chartText.ts';
import {getQiguaMethodAndInput} from './getQiguaMethodAndInput.ts';
import {marksOf} from './guaxiang/marksOf.ts';
import {getGuaZhu, isMovingTime, timeText} from './info/about.ts';
import {CheckPaiPan, type Checks, NO_CHECK} from './question/CheckPaiPan.ts';
import {QuestionForm} from './question/QuestionForm.ts';
import {releaseParts} from './releaseRules.ts';
import {getShareData} from './shareRecord.ts';
import {privateTexts} from '../../ground/shell/texts/privateTexts.ts';
import {resultTexts} from './texts.ts';
import {offerLabelOf} from './UserInfo.tsx';

// Texts must be registered before a rule looks one up. The tables of `test.each` are built
// earlier, while tests are being collected, so they hold literal words and never a call for a
// text.
beforeAll(() => [resultTexts, privateTexts].forEach(texts => initI18n(texts)));

/**
 * What each field holds when nothing is to be asked about it: null for written answers, `NO_CHECK`
 * for choices. It can't be left to 0, which the rows below use for a category that has yet to be
 * chosen.
 */
const off: Checks = {description: null, type1: NO_CHECK, type2: NO_CHECK, name: null, sex: NO_CHECK, age: NO_CHECK};

// Each row gives what is received, whether the dialog opens, and the part of the answer that
// matters. A first level of 0 opens the dialog but sends no category, while 0 on both levels is
// sent as 忽略. An age of -100 ends as 0, and sex 3 gets an empty name.
test.each<[string, Checks, boolean, object]>([
  ['nothing to check', off, false, {}],
  ['a category that was never chosen', {type1: 0}, true, {description: '问'}],
  ['the same with its second level', {type1: 0, type2: 0}, true, {type1: 0, type2: 0, type1Name: '忽略'}],
  ['a missing question', {description: '', type1: 5, type2: -1}, true, {type1: 5, type2: -1, type2Name: '忽略'}],
  ['an unknown sex, with an age that was not asked for', {sex: 3, age: -100}, true, {sex: 3, sexName: '', age: 0}],
])('the dialog for gaps, given %s', (_, checks, isOpen, answer) => {
  // Every row is given the question 问, since an empty one would make `submit` answer undefined.
  // `toMatchObject` lets surplus keys pass, hence the second look: a row that expects no `type2`
  // must not send a `type1` either.
  const check = new CheckPaiPan();
  check.receive(checks);
  expect(check.showModal).toBe(isOpen);
  check.form.checkTitle('问');
  expect(check.submit()).toMatchObject(answer);
  if (!('type2' in answer)) expect(check.submit()).not.toHaveProperty('type1');
});

test('the dialog for gaps keeps what was chosen in it, and takes no empty question', () => {
  // The second `receive` comes while the dialog is open, and its sex of 1 must not replace the 2.
  // Three blanks count as no question: `submit` answers undefined and the dialog stays.
  const check = new CheckPaiPan();
  check.receive({description: '', sex: 2});
  check.receive({sex: 1});
  check.form.checkTitle('   ');
  expect([check.submit(), check.showModal, check.form.sex]).toEqual([undefined, true, 2]);
});

test('a question form takes digits for an age, blanks between words, and nothing that can’t be sent', () => {
  const form = new QuestionForm();
  for (const age of ['035', '3a']) form.checkAge(age);
  for (const text of ['换 ', '换 工作 ', '换 工作 \ud83d']) form.checkTitle(text);
  expect([form.age, form.texts.description, form.description]).toEqual([35, '换 工作 ', '换 工作']);
});

// A guest is offered both parts even though both flags say the work is done, because being logged
// out outweighs them. The shown names are joined in the order of the keys in `releaseParts`, so
// `save` has to stay before `release` there.
test.each([
  ['a guest', {isLogged: false, isSave: true, isPaipanType: true}, 'save release'],
  ['an unsaved chart', {isLogged: true, isSave: false, isPaipanType: false}, 'save release'],
  ['a saved chart', {isLogged: true, isSave: true, isPaipanType: false}, 'release'],
  ['a published chart', {isLogged: true, isSave: true, isPaipanType: true}, ''],
])('the bar for %s', (_, bar, shown) => {
  const parts = Object.entries(releaseParts(bar));
  expect(parts.flatMap(([name, isShown]) => (isShown ? name : [])).join(' ')).toBe(shown);
});

/**
 * The row is spread last, so it overrides these defaults; the sex and the category names only show
 * up in the row with `paiPanTypeId` 2.
 */
const cast = (paipan: Partial<PaiPan>) =>
  getQiguaMethodAndInput({paiPanTypeId: 0, sex: 1, type1Name: '手相', type2Name: '男士手相', ...paipan} as PaiPan);

// An eleven-digit number keeps its first four and last three digits, with four stars between. Of
// '12,7,true,false' only the two numbers are shown. Twenty characters are cut to seventeen and
// three dots, which makes twenty again.
test.each([
  [{qigua: 2, input: '0,1,0,1,0,1'}, '在线摇卦'],
  [{qigua: 3, input: '13812345678'}, '单数起卦 1381****678'],
  [{qigua: 4, input: '12,7,true,false'}, '双数起卦 12,7'],
  [{qigua: 5, input: '1990-01-01 00:00'}, '时间起卦'],
  [{qigua: 9, input: '一二三四五六七八九十一二三四五六七八九十'}, '汉字起卦 一二三四五六七八九十一二三四五六七...'],
  [{paiPanTypeId: 2}, '男 手相.男士手相'],
  [{paiPanTypeId: 5, qigua: 0, input: {timeType: 4001} as never}, '时家奇门'],
  [{paiPanTypeId: 5, qigua: 1, input: {timeType: 4003} as never}, '日家奇门 · 命局'],
])('how a chart was cast: %o', (paipan, text) => expect(cast(paipan)).toBe(text));

// With `true` as second argument a general word stands in for the name 沈, but a record without a
// name gets no such word. An age of 0 and a category of 0 give nothing, even where the category's
// name says 忽略, and a `type2` of -1 drops only the second level.
test('the notes below a question say what is known, and neither gaps nor seconds that nobody gave', () => {
  expect([
    getGuaZhu({name: '', sexName: '', age: 0, profession: ''}),
    getGuaZhu({name: '沈', sexName: '男', age: 30}, true),
    getGuaZhu({sexName: '女', profession: '教师'}, true),
    categoryText({type1: 0, type2: 0, type1Name: '忽略', type2Name: '忽略'}),
    categoryText({type1: 15, type2: -1, type1Name: '求职应聘', type2Name: '忽略'}),
    timeText('2020-01-02 10:30', '腊月初八'),
  ]).toEqual(['', 'Ruvazu 用户 男 30岁', '女 教师', '', '求职应聘', '2020-01-02 周四 10:30 · 腊月初八']);
  // The fourth part of the input is the one that counts; where it is absent, the answer is false.
  expect([isMovingTime({qigua: 4, input: '1,2,false,true'}), isMovingTime({qigua: 4, input: '1,2,false'})]).toEqual([
    true,
    false,
  ]);
});

// Figures and marks both run from the top line down. In the first row the third figure, 3, is a
// moving 午, so 月破 stands in the third list. An empty list is a line without any mark.
test.each([
  // 子月 clashes with 午, though it moves; the day's clash leaves a moving line whole.
  ['2026-12-10 09:37', '0,0,3,1,0,1', [[], [], ['月破'], [], ['旬空'], []]],
  // 酉日 stirs 卯, which the month backs.
  ['2026-12-13 07:13', '1,0,1,2,1,1', [[], [], [], ['旬空'], [], []]],
  // 卯日 breaks 酉, which nothing backs.
  ['2026-12-19 16:49', '1,2,0,1,1,0', [[], [], ['旬空'], ['日破'], ['旬空'], []]],
])('what the time %s takes from the lines %s', (inputTime, qiguaData, marks) => {
  const {guaxiang} = castLiuyao({qigua: 2, qiguaData, inputTime});
  expect(guaxiang.zhugua.yaos.map(yao => marksOf(yao, guaxiang))).toEqual(marks);
});

// The 2 in second place is a moving yin line, written with X and what it turns into. The expected
// pieces end in a line break, so nothing further may follow on those lines.
test('a copied chart says what moves, what hides and what the day stirs', () => {
  const guaxiang = (qiguaData: string) => castLiuyao({qigua: 2, qiguaData, inputTime: '2024-02-04 17:00'}).guaxiang;
  const text = (data: string) => chartText({paipan: {theTime: ''}, guaxiang: guaxiang(data)} as PaiPanPage);
  expect(text('0,2,1,3,0,1')).toContain('雷火丰 变 泽雷随\n朱雀 ▅ ▅ 官鬼戌土\n青龙 ▅ ▅ 父母申金 世 月破 X→父母酉金\n');
  expect(text('1,0,0,1,1,0')).toContain('山风蛊\n朱雀 ▅▅▅ 兄弟寅木 应\n青龙 ▅ ▅ 父母子水 伏子孙巳火\n');
});

// The reward counts as high from 50 on, and 49 gets no label. The expiry lies a minute ahead so
// that it can't pass while the test runs. `map` also hands over an index, which `offerLabelOf`
// must not take for an option.
test('a high reward and a pinned one are told apart', () => {
  const topExpiryTime = Date.now() + 60_000;
  const labels = [{offerAmount: 50, topExpiryTime}, {offerAmount: 50}, {topExpiryTime}, {offerAmount: 49}];
  expect(labels.map(offerLabelOf)).toEqual(['highAmountSetTop', 'highAmount', 'setTop', '']);
});

test('a shared chart is named after its question, or else after its notes', () => {
  // This writes into the shared configuration and isn't undone. The 6 and the 0 in the links are
  // `shareGid` and `Config.chatRoomId`, which keep their configured values.
  Object.assign(Config.share.config, {shareDomain: 'x.cn', shareModule: 'm', shareAction: 'a'});
  const chart = {id: 123, desc: '', myDescribe: '', paiPanTypeId: 0, type1: 0, type2: 0};
  expect(getShareData({...chart, myDescribe: '急'})).toMatchObject({
    title: '求测：急',
    webpageUrl: 'http://x.cn/m/a/6/0/123.html',
  });
  expect(getShareData({...chart, shareKey: 'k'})).toMatchObject({
    title: '有人起了一卦，请您看看',
    webpageUrl: 'http://x.cn/m/a/6/0/123.html?key=k',
  });
});

// For `paiPanTypeId` 2 the title hangs on `type2` alone: 20004 is a face and 20007 a floor plan,
// under the same `type1`. The birth empties `desc`, so its description falls back to the two
// category names.
test.each([
  ['a face', {paiPanTypeId: 2, type1: 20001, type2: 20004}, '刚刚发布了一张面相图，快来参与看相', '我的面相怎么样？'],
  [
    'a floor plan',
    {paiPanTypeId: 2, type1: 20001, type2: 20007},
    '刚刚发布了一张户型图，快来参与看看吧',
    '我的面相怎么样？',
  ],
  [
    'a birth',
    {paiPanTypeId: 1, type1: 9, type2: 901, type1Name: '终身运/年运', type2Name: '今年运势', desc: ''},
    '有人排了一张命盘，快来看看吧',
    '终身运/年运 · 今年运势',
  ],
])('%s is shared as what it is', (_, chart, title, desc) => {
  expect(getShareData({id: 1, desc: '我的面相怎么样？', myDescribe: '', ...chart})).toMatchObject({title, desc});
});
