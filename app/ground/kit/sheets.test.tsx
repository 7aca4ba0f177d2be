/*
 * Drives the sheets through presses, keys and passing time, and checks what their callbacks were
 * told and when. Callbacks and toasts both write to the one list `told`, which is emptied before
 * each test, so an expected list also proves that nothing else was reported. Time moves through
 * `pass`, and most checks need a sheet to have come or gone fully first.
 */
import {backKey, change, draw, pass, press, pressNow, shown} from '../../testing/screen.tsx';
import Plus from 'lucide-react-native/icons/plus';
import {beforeEach, expect, test} from 'vitest';
import {provideToast} from '../shell/Toast.ts';
import {BottomButtonPicker} from './BottomButtonPicker.tsx';
import {BottomButtons} from './BottomButtons.tsx';
import {BottomInputModal} from './BottomInputModal.tsx';
import {BottomListPicker} from './BottomListPicker.tsx';
import {BottomOptionModal} from './BottomOptionModal.tsx';
import {pickOption} from './pickOption.ts';
import {Sheet, showSheet} from './Sheet.tsx';
import {WheelSheet} from './WheelSheet.tsx';

/**
 * Shared by all tests, so it is emptied in place and not replaced.
 */
const told: string[] = [];
/** Notes what ran and what was still on the screen then. */
const note = (name: string) => () => void told.push(`${name} ${shown()}`.trim());
/**
 * Waits 600 ms after showing, so that the next step meets a sheet that has arrived.
 */
const open = (show: () => unknown) => change(show).then(() => pass(600));

beforeEach(async () => {
  told.length = 0;
  provideToast(text => void told.push(text));
  await draw();
  // Runs after each test: up to three sheets left open are closed, and the wait lets them go
  // before the next test draws.
  return async () => {
    for (let left = 3; left > 0; left--) await backKey();
    await pass(1000);
  };
});

const choice = {text: '甲', image: Plus, onPress: note('甲')};
const picker = {data: [{text: '甲'}], onPicker: note('甲')};

// Each row opens another kind of sheet with the same option, so one body can check them all.
test.each([
  ['options', () => BottomButtons.show({buttons: [choice]})],
  ['pictured options', () => BottomOptionModal.show({options: [choice]})],
  ['a grid', () => BottomButtonPicker.show(picker)],
  ['a list', () => BottomListPicker.show(picker)],
])('a choice from %s counts once, after the sheet has gone, and leaves the sheet below alone', async (_, show) => {
  // This sheet lies below the one under test; its title and cancel button must outlast the choice.
  await open(() => showSheet(<Sheet title="下">{null}</Sheet>));
  await open(show);
  await press('甲');
  // The second press comes while the sheet is leaving and must not count.
  await pressNow('甲');
  expect(told).toEqual([]);
  await pass(1000);
  // One entry, and after the name the screen's text at that moment: just the lower sheet's "取消下",
  // nothing of the upper one.
  expect(told).toEqual(['甲 取消下']);
});

test('a choice is told by its value, whether that has a name or stands for itself', async () => {
  // An option may be a plain string or a name with a value; the empty value must come through as
  // it is.
  const data = [{name: '不限', value: ''}, '父母', '兄弟'];
  const onChange = (value: string, index: number) => void told.push(`${index} ${value}`);
  for (const name of ['不限', '兄弟']) {
    await open(() => pickOption({title: '六亲', data, value: '父母', onChange}));
    await press(name);
    await pass(600);
  }
  // "不限" is told as index 0 with its empty value, hence the space at the end of '0 '.
  expect(told).toEqual(['0 ', '2 兄弟']);
});

test('a wheel that is closed by the back key has chosen nothing', async () => {
  const columns = () => [{label: '年', rows: ['一', '二']}];
  // Row 1 is picked beforehand, so a sheet that told its standing choice on closing would leave
  // '1' here.
  await open(() => WheelSheet.show({columns, picked: [1], onPicker: ([row]) => told.push(`${row}`)}));
  await backKey();
  await pass(600);
  expect([told, shown()]).toEqual([[], '']);
});

test('the act of a sheet takes one press while it is under way', async () => {
  // Stays open for 500 ms; the second press below falls into that time.
  const send = () => new Promise<void>(done => setTimeout(done, 500)).then(note('sent'));
  const sheet = (
    <Sheet title="评价" action="提交" onAction={send}>
      {null}
    </Sheet>
  );
  await open(() => showSheet(sheet));
  await press('提交');
  await pressNow('提交');
  // Longer than the act takes, so a repeated one would have left a second entry.
  await pass(600);
  expect(told).toHaveLength(1);
});

const type = (text: string) =>
  change(() => {
    const input = document.querySelector<HTMLInputElement>('input, textarea')!;
    // React puts a value setter of its own on the element and ignores an input event whose value
    // it has already seen. The prototype's setter goes round that, and works for both input and
    // textarea.
    const {set} = Object.getOwnPropertyDescriptor(Object.getPrototypeOf(input), 'value')!;
    set!.call(input, text);
    input.dispatchEvent(new Event('input', {bubbles: true}));
  });

test('an input stays open until it has what it asks for, and hands it over once it is gone', async () => {
  const onConfirm = (text: string, path: string) => void told.push(`${text}|${path}|${shown()}`);
  let picked: Promise<{path: string}> = Promise.reject(new Error('refused'));
  // The promise is rejected before the sheet takes it up; this handler keeps it from being
  // reported as unhandled.
  picked.catch(() => {});
  await open(() =>
    BottomInputModal.show({
      showImageAdd: true,
      forceImage: true,
      forceText: true,
      onImagePicker: () => picked,
      onConfirm,
    }),
  );
  await press('添加图片');
  // A refused picture is told by a toast, and the sheet stays usable.
  expect(told).toEqual(['图片选择异常']);
  told.length = 0;
  picked = Promise.resolve({path: 'file:///photos/1.jpg'});
  await press('完成');
  // With picture and text both missing, the picture is asked for first.
  expect(shown()).toContain('请添加图片');
  await press('添加图片');
  await press('完成');
  await pass(1000);
  // `told` is still empty, so the request for a text stands on the screen and isn't a toast.
  expect([told, shown().includes('请填写内容')]).toEqual([[], true]);
  await type('离卦');
  await press('完成');
  await pass(1000);
  expect(told).toEqual(['离卦|/photos/1.jpg|']);
});

test('Escape closes a sheet also while its input is written in', async () => {
  await open(() => BottomInputModal.show({onConfirm: note('confirm')}));
  const escape = new KeyboardEvent('keydown', {key: 'Escape', bubbles: true});
  // Sent from the input itself, so the key has to bubble up from there.
  await change(() => document.querySelector('input')!.dispatchEvent(escape));
  await pass(1000);
  expect([shown(), told]).toEqual(['', []]);
});
