/*
 * Checks pages, loaded content and forms by what is shown and what a press or the back key sets
 * off. Each test draws a tree, acts on it through the screen helpers and often draws it again with
 * other props. A hand-made navigation object takes the place of the real navigator, while spies on
 * the router and the statistics record what would leave the page.
 */
import {backKey, change, draw, pass, press, shown} from '../../testing/screen.tsx';
import {NavigationContext} from '@react-navigation/native';
import {Text} from 'react-native';
import {expect, test, vi} from 'vitest';
import {onBackKey} from '../platform/backKey';
import {Refused} from '../network/ask.ts';
import {router} from '../shell/router.ts';
import {Statistics} from '../shell/statistics.ts';
import {Button} from './Button.tsx';
import {Field} from './Field.tsx';
import {Lacking} from './Lacking.tsx';
import {Loaded} from './Loaded.tsx';
import {LoadedPage} from './LoadedPage.tsx';
import {Page} from './Page.tsx';

/**
 * Focus is fixed when the object is made. The event name is ignored and unsubscribing does
 * nothing, so `pressTab` calls every listener that was ever added, whatever it was added for.
 */
const navigator = (type: string, isFocused = true) => {
  const listeners: (() => void)[] = [];
  const navigation = {
    getState: () => ({type}),
    isFocused: () => isFocused,
    setOptions: () => {},
    addListener: (_: string, listener: () => void) => (listeners.push(listener), () => {}),
  };
  return {navigation: navigation as never, pressTab: () => listeners.forEach(listener => listener())};
};

test('a page tells its visits under its name, and again when its tab is pressed', async () => {
  const {navigation, pressTab} = navigator('tab');
  const start = vi.spyOn(Statistics, 'pageStart');
  const redraw = await draw(
    <NavigationContext value={navigation}>
      <Page title="设置" name="设置页" />
    </NavigationContext>,
  );
  await change(pressTab);
  // The first visit comes from drawing the page, the second from the tab press.
  expect(start.mock.calls).toEqual([['设置页'], ['设置页']]);
  await redraw(null);
  expect(Statistics.getCurrentPage()).toBeUndefined();
});

test('the back key asks the page that is seen, and none that lies below it', async () => {
  const asked: string[] = [];
  // `push` returns the new length, which is at least 1, so the handler always answers with
  // `isKept`: true keeps the back key, false lets it go on.
  const page = (name: string, isFocused: boolean, isKept: boolean) => (
    <NavigationContext value={navigator('stack', isFocused).navigation}>
      <Page title={name} onBack={() => asked.push(name) && isKept} />
    </NavigationContext>
  );
  // Stands for a handler registered before the pages, which gets the key only when no page keeps
  // it.
  const below = vi.fn(() => true);
  const forget = onBackKey(below);
  const redraw = await draw(
    <>
      {page('写', true, true)}
      {page('别的', false, true)}
    </>,
  );
  await backKey();
  expect([asked, below.mock.calls.length]).toEqual([['写'], 0]);
  await redraw(page('写', true, false));
  await backKey();
  // `asked` keeps growing over both presses. The page was asked again, answered false, and the key
  // went on to `below` once.
  expect([asked, below.mock.calls.length]).toEqual([['写', '写'], 1]);
  // This handler does not belong to the drawn tree, so it has to be taken off by hand or it would
  // still be registered after the test.
  forget();
});

test('an answer is asked for once, however often its page is drawn, and anew when the user tries again', async () => {
  // The running call is already counted: the first sees a length of 1 and rejects, the second sees
  // 2 and resolves.
  const load = vi.fn(() => (load.mock.calls.length > 1 ? Promise.resolve('好') : Promise.reject(new Error())));
  // A new function with each drawing, as pages write it.
  const answer = () => <Loaded load={() => load()}>{word => <Text>{word}</Text>}</Loaded>;
  const redraw = await draw(answer());
  await redraw(answer());
  expect(load).toHaveBeenCalledTimes(1);
  await press('重试');
  await redraw(answer());
  expect([shown(), load.mock.calls.length]).toEqual(['好', 2]);
});

test('an answer that changes by itself is asked for anew on the next day, and once when the user comes back', async () => {
  vi.setSystemTime('2026-12-25T23:30:00+08:00');
  // Answers with the number of the call, so the text on screen tells how often it was asked.
  const load = vi.fn(async () => String(load.mock.calls.length));
  await draw(
    <Loaded fresh load={load}>
      {word => <Text>{word}</Text>}
    </Loaded>,
  );
  // 23:30 and 20 minutes make 23:50, still the same day, so the first answer stays. The next 20
  // minutes lead to 00:10 and a second call.
  await pass(20 * 60_000);
  expect(shown()).toBe('1');
  await pass(20 * 60_000);
  expect(shown()).toBe('2');
  // The clock jumps past two midnights, yet coming back costs a single call, even with a further
  // minute for timers to run.
  vi.setSystemTime('2026-12-28T08:00:00+08:00');
  document.dispatchEvent(new Event('visibilitychange'));
  await pass(60_000);
  expect(shown()).toBe('3');
  // Coming online again asks anew although the day is the same.
  window.dispatchEvent(new Event('online'));
  await pass(1000);
  expect(shown()).toBe('4');
});

test('a page closes unless it says otherwise, and a tab has no way back', async () => {
  const back = vi.spyOn(router, 'goBack').mockReturnValue();
  let stay = true;
  // The handler reads `stay` at the moment of the press, so changing the variable needs no new
  // drawing. The key makes the tab page mount afresh instead of taking over the stack page.
  const page = (type: string) => (
    <NavigationContext key={type} value={navigator(type).navigation}>
      <Page title="题" onBack={() => stay} />
    </NavigationContext>
  );
  const redraw = await draw(page('stack'));
  await press('返回');
  expect(back).not.toHaveBeenCalled();
  stay = false;
  await press('返回');
  expect(back).toHaveBeenCalledTimes(1);
  await redraw(page('tab'));
  expect([shown(), document.querySelector('[aria-label="返回"]')]).toEqual(['题', null]);
});

test('a page that did not come can be left', async () => {
  const back = vi.spyOn(router, 'goBack').mockReturnValue();
  await draw(
    <NavigationContext value={navigator('stack').navigation}>
      <LoadedPage title="题" load={() => Promise.reject(new Error())}>
        {() => null}
      </LoadedPage>
    </NavigationContext>,
  );
  await press('返回');
  expect([shown().includes('重试'), back.mock.calls.length]).toEqual([true, 1]);
});

test('a page that the service refuses offers the way back, since asking again changes nothing', async () => {
  const back = vi.spyOn(router, 'goBack').mockReturnValue();
  // The exact text below also proves that no retry button is drawn.
  await draw(
    <LoadedPage title="题" load={() => Promise.reject(new Refused({isSucc: -1, succText: '只有作者能看'}, false))}>
      {() => null}
    </LoadedPage>,
  );
  expect(shown()).toBe('题只有作者能看返回');
  await press('返回');
  expect(back).toHaveBeenCalledTimes(1);
});

test('a grey button brings its words to all that is lacking, the first into reach, and sends once nothing is', async () => {
  const send = vi.fn();
  const form = (text: string, choice: string) => (
    <Page
      title="表单"
      footer={
        <Button sends onPress={send}>
          提交
        </Button>
      }
    >
      <Field aria-label="标题" value={text} onChangeText={() => {}} lacks={!text && '还没有标题'} />
      <Lacking words={!choice && '还没有选分类'} />
    </Page>
  );
  // Nothing is complained about before the first press, even though both values are missing.
  const redraw = await draw(form('', ''));
  expect(shown()).not.toContain('还没有');
  await press('提交');
  expect(shown()).toMatch('还没有标题');
  expect(shown()).toMatch('还没有选分类');
  expect(document.activeElement?.getAttribute('aria-label')).toBe('标题');
  await redraw(form('六爻', ''));
  await press('提交');
  // The title is filled in and its words are gone, but the missing choice still holds the sending
  // back.
  expect([shown().includes('还没有标题'), send.mock.calls.length]).toEqual([false, 0]);
  await redraw(form('六爻', '感情'));
  await press('提交');
  expect([shown().includes('还没有'), send.mock.calls.length]).toEqual([false, 1]);
});
