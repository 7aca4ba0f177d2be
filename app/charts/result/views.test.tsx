/*
 * Draws the chart's views into a test document and checks them as a user meets them, by the text
 * that is shown and by the labels that are read aloud. Each test starts with a fresh `redraw`, and
 * calling it again replaces what was drawn, which shows whether a view follows new data. Presses,
 * events and lapses of time go through the awaited helpers, so that the views have settled before
 * anything is compared. Events travel over the same shared emitter that the app uses.
 */
import {observable} from 'mobx';
import {beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {type LyGuaxiang as Guaxiang, plumBlossom} from '../../../almanac/liuyao/index.ts';
import {castLiuyao} from '../../../almanac/liuyao/castLiuyao.ts';
import type {PaiPanPage} from '../paipan/index.ts';
import {change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {Config} from '../paipan/Config.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {provideLogin} from '../../ground/shell/login.ts';
import {addBusSkinAll, setSkin} from '../../ground/skins/index.ts';
import {ChartTools} from './ChartTools.tsx';
import {FoldGuaxiang} from './card/FoldGuaxiang.tsx';
import {FoldGuaxiangAction} from './card/foldGuaxiangAction.ts';
import {BzGuaxiang} from './guaxiang/BzGuaxiang.tsx';
import {HelpView} from './guaxiang/HelpView.tsx';
import {LyGuaxiang} from './guaxiang/LyGuaxiang.tsx';
import {measuresOf} from './guaxiang/measures.ts';
import {mhEvents} from './guaxiang/LyGuaxiangVm.ts';
import {MhGuaxiang} from './guaxiang/MhGuaxiang.tsx';
import {OfferLabel} from './OfferLabel.tsx';
import {chartTexts} from '../paipan/texts.ts';
import {resultTexts} from './texts.ts';

// Texts and skins have to be there before the first drawing. The skin is chosen by its name after
// all of them have been added.
beforeAll(() => {
  initI18n(chartTexts);
  initI18n(resultTexts);
  addBusSkinAll();
  setSkin({name: 'blue'} as never);
});

/**
 * The six figures run from the top line down: 0 is yin, 1 yang, 2 a moving yin and 3 a moving
 * yang. The fixed time makes it 寅月戊戌日, on which the expected 月破 depends.
 */
const chart = (qiguaData: string): Guaxiang =>
  castLiuyao({qigua: 2, qiguaData, inputTime: '2024-02-04 17:00', type1: 15}).guaxiang;

/**
 * The label must match as a whole, so counting 阳 leaves out 老阳.
 */
const signs = (label: string) => document.querySelectorAll(`[aria-label="${label}"]`).length;

let redraw: Awaited<ReturnType<typeof draw>>;
// `void` keeps the hook from giving back the function that `draw` resolves to. Vitest would take
// it for a clean-up and call it after the test.
beforeEach(async () => void (redraw = await draw()));

// Two moving lines bring a second hexagram, so there are twelve plain signs, six for each, with
// the two marks of movement counted apart. The quiet chart has six and no second hexagram. An
// empty record must draw no lines instead of failing.
test('a chart shows what moves, what is hidden and what is void, and takes another chart’s record', async () => {
  await redraw(<LyGuaxiang Data={chart('0,2,1,3,0,1')} />);
  expect(shown()).toContain('父母申金世');
  expect([signs('老阳'), signs('老阴'), signs('阳') + signs('阴')]).toEqual([1, 1, 12]);
  await redraw(<LyGuaxiang Data={chart('1,0,0,1,1,0')} />);
  expect(shown()).toContain('伏子孙 巳火');
  expect([shown().includes('六爻安静'), signs('阳') + signs('阴')]).toEqual([true, 6]);
  await redraw(<LyGuaxiang Data={{}} />);
  expect(signs('阳') + signs('阴')).toBe(0);
});

// The parts of a label have a fixed order: place, spirit, kin and branch, 世, yin or yang, movement
// with its outcome, then marks. What doesn't apply is left out, as in the sixth line.
test('whoever hears a chart is told of each line what others see beside it', async () => {
  await redraw(<LyGuaxiang Data={chart('0,2,1,3,0,1')} />);
  const said = [...document.querySelectorAll('[data-testid=yao]')].map(row => row.getAttribute('aria-label'));
  expect(said.slice(0, 3)).toEqual([
    '六爻，朱雀，官鬼戌土，阴',
    '五爻，青龙，父母申金，世，阴，动，化父母酉金，月破',
    '四爻，玄武，妻财午火，阳',
  ]);
});

test('the reading aid names stems, what month and day break, and what each line is to the one that is pressed', async () => {
  await redraw(<HelpView guaxiang={chart('0,2,1,3,0,1')} moves measures={measuresOf('help')} />);
  expect(shown()).toContain('父庚申金');
  expect(shown()).toContain('月破');
  // Read anew at each call, because a press changes the words of the rows. The third row, 午, is
  // fire; the fourth is 亥, water, which overcomes fire and is therefore 忌 to it.
  const row = () => [...document.querySelectorAll('[aria-pressed]')].map(line => line.textContent!);
  await press(row()[2]);
  expect(document.querySelector('[aria-pressed="true"]')?.textContent).toContain('妻庚午火');
  expect(row()[3]).toContain('忌');
});

// Comparing the whole lists of calls proves that each callback runs exactly once, with just that
// argument. 天喜 serves as a sample of the list and may be seen only while it is open.
test('the list of shensha asks its container for room and gives it back', async () => {
  const setFoldGuaxiang = vi.fn();
  const initFoldGuaxiang = vi.fn();
  await redraw(<LyGuaxiang Data={chart('0,2,1,3,0,1')} {...{setFoldGuaxiang, initFoldGuaxiang}} />);
  await press('全部神煞');
  expect([setFoldGuaxiang.mock.calls, shown().includes('天喜')]).toEqual([[[495]], true]);
  await press('收起神煞');
  expect([initFoldGuaxiang.mock.calls, shown().includes('天喜')]).toEqual([[[true]], false]);
});

test('a chart takes its plum-blossom set, none of another chart, and goes back to its own lines', async () => {
  // Without `cuogua` the heading 错卦 must be missing. Four headings appear twice, so two of the
  // three charts take the set sent for id 1: the one with that id and the one that has no id. The
  // chart with id 2 keeps its own lines.
  const {cuogua: _, ...set} = plumBlossom('101100', '011001');
  await redraw([
    <LyGuaxiang key="a" paipanId={1} Data={chart('0,2,1,3,0,1')} />,
    <LyGuaxiang key="b" paipanId={2} Data={chart('1,0,0,1,1,0')} />,
    <LyGuaxiang key="unsaved" Data={chart('1,0,0,1,1,0')} />,
  ]);
  await change(() => {
    emitter.emit(mhEvents.set, set as ReturnType<typeof plumBlossom>, 1);
    emitter.emit(mhEvents.show, true, 1);
  });
  expect(
    shown()
      .match(/主卦|互卦|变卦|错卦|综卦/g)
      ?.join(),
  ).toBe('主卦,互卦,变卦,综卦,主卦,互卦,变卦,综卦');
  await change(() => emitter.emit(mhEvents.show, false, 1));
  expect(shown()).not.toContain('互卦');
  // Drawn by itself, this view shows each of 1 to 4 as 阳 and only 0 as 阴, which gives four and
  // two. These figures don't mean what they do in a cast, where 2 is a moving yin.
  await redraw(<MhGuaxiang data={{zhugua: {name: '', yaos: [0, 1, 2, 3, 4, 0]}}} />);
  expect([signs('阳'), signs('阴')]).toEqual([4, 2]);
});

// The end is announced between 800 and 1100 milliseconds after drawing. The press that follows
// unfolds the card but must not announce a second time, so the count is checked again at the end.
test('a folding card announces the end of its opening once, and unfolds', async () => {
  const heard = vi.fn();
  emitter.addListener(ListenerManager.NAME.foldGuaxiangAnimateEnd, heard);
  const paipan = {
    id: 5,
    paiPanTypeId: 0,
    paipantype: 1,
    desc: '换工作',
    theTime: '2024-02-04 17:00',
    user: {},
  };
  await redraw(<FoldGuaxiang data={{paipan, guaxiang: chart('0,2,1,3,0,1')} as PaiPanPage} />);
  await pass(800);
  expect(heard).not.toHaveBeenCalled();
  await pass(300);
  expect(heard.mock.calls).toEqual([[true]]);
  await press('换工作雷火丰 → 泽雷随 · 寅月戊戌日');
  await pass(500);
  expect(shown()).toContain('父母申金世');
  expect(heard).toHaveBeenCalledTimes(1);
});

// The press falls at 400 milliseconds, while the first motion is still due to go on. Only the last
// value counts: it has to be 1, so what remains of that motion must not pull the card back.
test('a card that is pressed before it has shown how it opens unfolds all the way', async () => {
  const action = new FoldGuaxiangAction();
  const seen = vi.fn();
  action.showAnim2.addListener(({value}) => seen(value));
  action.firstShow();
  await pass(400);
  action._showorhideItems();
  await pass(1000);
  expect(seen.mock.lastCall).toEqual([1]);
});

test('a four-pillars chart shows stems and branches in the colours of their elements', async () => {
  await redraw(<BzGuaxiang data={{guaxiang: {sizhu: '甲辰 丙寅 戊戌 辛酉'}}} />);
  expect(shown()).toBe('年柱甲辰月柱丙寅日柱戊戌时柱辛酉');
  // Finds the text that consists of this one sign. `[dir]` picks the text elements as React Native
  // draws them on the web. Colours are compared with each other and not with fixed values: 甲 and 寅
  // are both wood, 辰 is earth.
  const colourOf = (sign: string) =>
    [...document.querySelectorAll<HTMLElement>('[dir]')].find(text => text.textContent === sign)!.style.color;
  expect(colourOf('甲')).toBe(colourOf('寅'));
  expect(colourOf('甲')).not.toBe(colourOf('辰'));
  await redraw(<BzGuaxiang data={{}} />);
  expect(shown()).toBe('');
});

test('whoever logs in while a chart is open is offered help with it', async () => {
  // An undefined id stands for a guest. The group that gets the help is given from the start, so
  // the login is all that is missing. The tools are opened before it, which shows that an open
  // chart takes up the change without being drawn anew.
  const user = observable.box<number>();
  const groups = async () => [Config.lyLunGuaHelp.openGroupId];
  provideLogin({userId: () => user.get(), isLogged: () => user.get() !== undefined, groups});
  await redraw(
    <ChartTools
      guaxiang={chart('0,2,1,3,0,1')}
      paipanId={0}
      copyPaiPanInfo={() => {}}
      snapShotAndShare={async () => {}}
    />,
  );
  await press('神煞与工具');
  expect(shown()).not.toContain('辅助模式');
  await change(() => user.set(5));
  expect(shown()).toContain('辅助模式');
});

// Without any data the label stays blank and doesn't claim that a reward has ended. The same 50
// reads as running with state 1 and as ended with state 0.
test('an offer label tells of a reward that runs, and that it has ended', async () => {
  await redraw(<OfferLabel />);
  expect(shown()).toBe('');
  await redraw(<OfferLabel paiPanType={0} offerState={1} money={50} />);
  expect(shown()).toBe('50 易币悬赏中');
  await redraw(<OfferLabel paiPanType={0} offerState={0} money={50} />);
  expect(shown()).toContain('已结束');
});
