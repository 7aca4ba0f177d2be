/*
 * Checks how the modals open, close and report back, by drawing them, pressing their texts and
 * letting time pass. Most tests read two things: `shown()`, the text on the screen, and `told`,
 * the list that callbacks and toasts write to. Since `note` adds the screen's text to its entry,
 * the tests can tell whether a callback ran before or after its modal had gone. Every test starts
 * with an empty list and a fresh drawing.
 */
import {backKey, change, draw, pass, press, shown} from '../testing/index.tsx';
import {useEffect, useState} from 'react';
import {Text} from 'react-native';
import {beforeEach, expect, test} from 'vitest';
import {provideToast} from '../../shell/Toast.ts';
import {BottomButtonPicker} from '../BottomButtonPicker.tsx';
import {BottomListPicker} from '../BottomListPicker.tsx';
import {BottomButtons} from '../BottomButtons.tsx';
import {BottomModalContainer} from '../sheets/BottomModalContainer.tsx';
import {BottomOptionModal} from '../sheets/BottomOptionModal.tsx';
import {IconSource} from '../ui/IconSource.tsx';
import {layOut} from '../ui/layOut.fixture.ts';
import {KitModals, useModalBackHandler} from '../overlays/KitModal.tsx';
import {BottomInputModal} from '../BottomInputModal.tsx';
import {ConfirmModal} from './ConfirmModal.tsx';
import {InfoModal} from './InfoModal.tsx';
import {Modal} from './Modal.tsx';
import {RichTextModal} from './RichTextModal.tsx';
import {WarnModal} from './WarnModal.tsx';

const told: string[] = [];
/** Notes what ran and what was still on the screen then. */
const note = (name: string) => () => void told.push(`${name} ${shown()}`.trim());
/**
 * The wait outlasts the opening, so that a test acts on a modal that has settled.
 */
const open = (show: () => unknown) => change(show).then(() => pass(600));

// Vitest runs the returned function after the test. Closing up to three modals keeps what a test
// left open out of the next one.
beforeEach(async () => {
  told.length = 0;
  provideToast(text => void told.push(text));
  await draw();
  return async () => {
    for (let left = 3; left > 0; left--) {
      await change(() => KitModals.closeLastModel());
      await pass(1000);
    }
  };
});

const choice = {text: '甲', image: IconSource.add, onPress: note('甲')};
const picker = {data: [{text: '甲'}], onPicker: note('甲')};

test.each([
  ['options', () => BottomButtons.show({buttons: [choice]})],
  ['pictured options', () => BottomOptionModal.show({options: [choice]})],
  ['a grid', () => BottomButtonPicker.show(picker)],
  ['a list', () => BottomListPicker.show(picker)],
])('a choice from %s counts once, after the sheet has gone, and leaves the sheet below alone', async (_, show) => {
  await open(() => BottomModalContainer.show(<Text>下</Text>));
  await open(show);
  await press('甲');
  // This press comes while the sheet is already leaving, and must not count as a second choice.
  await press('甲');
  await pass(400);
  // After 400 ms the sheet is still on its way out, so nothing may have run; 200 ms later the
  // entry shows the lower sheet alone.
  expect(told).toEqual([]);
  await pass(200);
  expect(told).toEqual(['甲 下']);
  // Leaves time for a belated second closing, which would take the lower sheet with it.
  await pass(1000);
  expect(shown()).toBe('下');
});

test('a dialog that opens another one closes itself, not the other', async () => {
  // `onConfirm` runs before the first dialog closes, so by then the second is the topmost. Closing
  // whatever is on top would hit the wrong one.
  await open(() => WarnModal.show({title: '一', onConfirm: () => ConfirmModal.show({title: '二'})}));
  await press('删除');
  await pass(600);
  expect(shown()).toBe('二取消确定');
});

test('an action that fails still leaves no dialog behind', async () => {
  const modal = KitModals.showModal(<Text>一</Text>);
  await pass(600);
  const fail = () => {
    throw new Error('refused');
  };
  // The error still reaches the caller; it just must not keep the dialog from closing.
  expect(() => modal.answer(fail)).toThrow('refused');
  await pass(600);
  expect(shown()).toBe('');
});

test('closing the topmost modal twice does not reach the one below', async () => {
  await open(() => BottomModalContainer.show(<Text>下</Text>));
  await open(() => BottomModalContainer.show(<Text>上</Text>));
  // Both calls come in one go, while the upper sheet has yet to leave. The second must not pass on
  // to the lower sheet, but its callback still has to run once the upper one is gone.
  await change(() => {
    KitModals.closeLastModel();
    KitModals.closeLastModel(true, note('gone'));
  });
  await pass(1000);
  expect(told).toEqual(['gone 下']);
});

test('a tall sheet that is closed before it has been measured leaves all the same', async () => {
  layOut({height: 600});
  await change(() => {
    BottomModalContainer.show(<Text>高</Text>);
    setTimeout(KitModals.closeLastModel, 1);
  });
  await pass(2000);
  expect(shown()).toBe('');
});

test('with no modal open, closing settles', async () => {
  await expect(KitModals.closeLastAnimatedModal()).resolves.toBeUndefined();
});

// The entry of the first row holds the dialog's whole text, which proves that `onCancel` runs
// while the dialog is still there. It also shows 确认, the label for an empty `confirmText`.
test.each([
  ['its button', () => press('取消'), ['cancel 一二取消确认']],
  ['the back key', () => backKey(), []],
])('a confirmation closed by %s', async (_, close, expected) => {
  await open(() =>
    ConfirmModal.show({
      title: '一',
      content: '二',
      confirmText: '',
      onCancel: note('cancel'),
      onConfirm: note('confirm'),
    }),
  );
  await close();
  await pass(600);
  expect(told).toEqual(expected);
  expect(shown()).toBe('');
});

test('an information closes by itself after ten seconds and leaves what was opened above it', async () => {
  // A `closeTime` of 0 has to mean ten seconds, not at once.
  await open(() => InfoModal.show({content: '提示', closeTime: 0, afterClose: note('after')}));
  await open(() => BottomModalContainer.show(<Text>上</Text>));
  // With the two openings of 600 ms this makes 9.2 seconds, just short of the limit; the next 2
  // seconds go past it.
  await pass(8000);
  expect(shown()).toContain('提示');
  await pass(2000);
  expect(shown()).toBe('上');
  expect(told).toEqual([]);
});

test('an information that forbids going back closes by its button only, and then runs what follows', async () => {
  await open(() => InfoModal.show({content: '提示', autoClose: false, forbidBack: true, afterClose: note('after')}));
  await backKey();
  // Far beyond the ten seconds after which it would close by itself if `autoClose` were on.
  await pass(60_000);
  expect(shown()).toBe('提示知道了');
  await press('知道了');
  await pass(600);
  expect(told).toEqual(['after']);
});

test('the back key asks the newest modal, also when an older one was drawn again meanwhile', async () => {
  let redraw = () => {};
  const Below = () => {
    const [, setTimes] = useState(0);
    useModalBackHandler(note('back'));
    // Hands the setter out, so that the test can draw the lower modal again while another covers
    // it.
    useEffect(() => void (redraw = () => setTimes(1)), []);
    return <Text>下</Text>;
  };
  await open(() => KitModals.showModal(<Below />));
  await open(() => WarnModal.show({title: '上'}));
  await change(redraw);
  await backKey();
  await pass(600);
  expect(shown()).toBe('下');
  await backKey();
  // A handler with an action of its own runs that instead of closing, so the modal was still on
  // the screen.
  expect(told).toEqual(['back 下']);
});

const type = (text: string) =>
  change(() => {
    // React watches the value through a property on the element itself. Setting it with the
    // prototype's setter goes round that, so React sees a difference when the event arrives and
    // reports the change.
    const input = document.querySelector<HTMLInputElement>('input, textarea')!;
    const {set} = Object.getOwnPropertyDescriptor(Object.getPrototypeOf(input), 'value')!;
    set!.call(input, text);
    input.dispatchEvent(new Event('input', {bubbles: true}));
  });

test('an input stays open until it has what it asks for, and hands it over once it is gone', async () => {
  const onConfirm = (text: string, path: string) => void told.push(`${text}|${path}|${shown()}`);
  let picked: Promise<{path: string}> = Promise.reject(new Error('refused'));
  // Keeps the refusal from being reported as unhandled before the picker is used.
  picked.catch(() => {});
  await open(() =>
    BottomInputModal.show({
      showImageAdd: true,
      forceImage: true,
      forceText: true,
      // Reads the variable at the time of the press, so the promise assigned later is the one used
      // then.
      onImagePicker: () => picked,
      onConfirm,
    }),
  );
  await press('添加图片');
  expect(told).toEqual(['图片选择异常']);
  told.length = 0;
  picked = Promise.resolve({path: 'file:///photos/1.jpg'});
  // Tried with neither image nor text, and below with the image alone: both must leave the input
  // open.
  await press('完成');
  await press('添加图片');
  await press('完成');
  await pass(1000);
  expect(told).toEqual([]);
  await type('离卦');
  await press('完成');
  await pass(1000);
  expect(told).toEqual(['离卦|/photos/1.jpg|']);
});

test('a press beside a sheet puts the keyboard away first, so that nobody loses what they write', async () => {
  await open(() => BottomInputModal.show({defaultText: '离卦'}));
  const input = document.querySelector('input')!;
  const beside = document.querySelector<HTMLElement>('[role=dialog]')!.previousElementSibling as HTMLElement;
  input.focus();
  await change(() => beside.click());
  await pass(1000);
  // The first press only takes the focus away; the second one closes the sheet.
  expect([input.isConnected, document.activeElement === input]).toEqual([true, false]);
  await change(() => beside.click());
  await pass(1000);
  expect(input.isConnected).toBe(false);
});

test('Escape closes a sheet also while its input is written in', async () => {
  await open(() => BottomInputModal.show({onCancel: note('cancel')}));
  const escape = new KeyboardEvent('keydown', {key: 'Escape', bubbles: true});
  await change(() => document.querySelector('input')!.dispatchEvent(escape));
  await pass(1000);
  expect(shown()).toBe('');
  expect(told).toEqual([]);
});

// For a limit of 3 and a text of 3 characters, a single line counts what is left, several lines
// what is used.
test.each([
  [false, '0字'],
  [true, '3/3字'],
])('the counter of a full input (several lines: %s) says %s', async (inputMultiline, text) => {
  await open(() => BottomInputModal.show({defaultText: '泽火革', inputMaxLength: 3, showCount: true, inputMultiline}));
  expect(shown()).toContain(text);
});

test('the facade shows ten rows of a list, the picker itself four', async () => {
  // Twelve rows are more than either limit, so the height shows the limit: 520 / 10 and 208 / 4
  // both make 52 a row.
  const data = Array.from({length: 12}, (_, index) => ({text: `${index}`}));
  const height = () => document.querySelector<HTMLElement>('[style*="max-height"]')!.style.maxHeight;
  await open(() => Modal.showBottomListPicker({data, onPicker: () => {}}));
  expect(height()).toBe('520px');
  await change(() => Modal.closeLast());
  await pass(1000);
  await open(() => BottomListPicker.show({data, onPicker: () => {}}));
  expect(height()).toBe('208px');
});

test('a text dialog always has a way out', async () => {
  await open(() => RichTextModal.show({content: <Text>文</Text>, closeText: ''}));
  await press('知道了');
  await pass(600);
  expect(shown()).toBe('');
});
