import {backKey, change, draw, pass, press, shown} from './testing/index.tsx';
import {Text, TextInput, View} from 'react-native';
import {beforeEach, expect, test, vi} from 'vitest';
import {Config} from '../shell/Config.ts';
import {provideToast} from '../shell/Toast.ts';
import {Alert} from './base/dialogs.tsx';
import {SizedModal} from './overlays/SizedModal.tsx';
import {ModalSimple} from './overlays/ModalSimple.tsx';
import {ModalUtil} from './overlays/ModalUtil.ts';
import {DeleteModal, showCustomConfirm} from './Confirm.tsx';
import {showOverlay} from './overlay.tsx';
import * as stack from './overlays/overlayStack.ts';
import {PublicState} from './overlays/PublicState.tsx';
import {closeRiseModal, showRiseModal} from './overlays/riseModal.tsx';

let redraw: Awaited<ReturnType<typeof draw>>;
const told: string[] = [];
const view = (text: string) => <Text>{text}</Text>;

beforeEach(async () => {
  told.length = 0;
  provideToast(text => void told.push(text));
  redraw = await draw(view('页面'));
  return async () => {
    await change(() => {
      ModalUtil.closeAll();
      while (stack.elementsLen) stack.destroyLastSibling();
      PublicState.closeState();
    });
    await pass(1000);
  };
});

test('an overlay closes itself, wherever it stands, and only once', async () => {
  const closed: string[] = [];
  const [below, above] = ['下', '上'].map(text => showOverlay(view(text), {onClose: () => closed.push(text)}));
  void below.closed.then(() => closed.push('下 left'));
  await pass(0);
  expect(shown()).toBe('页面下上');
  await change(() => {
    below.close();
    below.close();
  });
  await pass(500);
  expect(shown()).toBe('页面上');
  expect(closed).toEqual(['下', '下 left']);
  await change(above.close);
});

test('a modal overlay keeps the page out of reach until it begins to leave; a toast never does', async () => {
  const reachable = () => {
    let element: HTMLElement | null = [...document.querySelectorAll('div')].findLast(e => e.textContent === '页面')!;
    while (element && !element.inert) element = element.parentElement;
    return !element;
  };
  const toast = showOverlay(view('提示'), {place: 'fill', modal: false});
  await pass(0);
  expect(reachable()).toBe(true);
  const dialog = showOverlay(view('对话框'));
  await pass(0);
  expect(reachable()).toBe(false);
  await change(dialog.close);
  expect(reachable()).toBe(true);
  await change(toast.close);
});

test('the keyboard goes on in a dialog and returns to where it was', async () => {
  await redraw(<TextInput />);
  const input = document.querySelector('input')!;
  input.focus();
  const dialog = showOverlay(<View role="alertdialog">{view('对话框')}</View>);
  await pass(20);
  // On what has the role, so that screen readers say what it is.
  expect(document.activeElement?.getAttribute('role')).toBe('alertdialog');
  await change(dialog.close);
  await pass(300);
  expect(document.activeElement).toBe(input);
});

test('the back key closes the newest overlay that it may close, one at a time', async () => {
  showOverlay(view('一'));
  showOverlay(view('二'));
  const third = showOverlay(view('三'), {dismissible: false});
  await backKey();
  await pass(500);
  expect(shown()).toBe('页面一三');
  await backKey();
  await pass(500);
  expect(shown()).toBe('页面三');
  third.close();
});

test('positions close up when a lower dialog leaves, and wrong ones change nothing', async () => {
  const level = Config.log.level;
  Config.log.level = 0;
  expect(['零', '一', '二'].map(text => stack.showModal(view(text)))).toEqual([0, 1, 2]);
  await change(() => stack.destroySiblingByIndex(0));
  await change(() => stack.updateModalByIndex(1, view('二改')));
  expect(shown()).toBe('页面一二改');
  stack.destroySiblingByIndex(2);
  stack.updateModalByIndex(-1, view(''));
  Config.log.level = level;
  expect([stack.elementsLen, told]).toEqual([2, ['你要关闭的弹框组件不存在', '你需要更新的ui组件不存在']]);
  await change(stack.destroyLastSibling);
  await change(stack.destroyLastSibling);
  await change(stack.destroyLastSibling);
  expect(stack.elementsLen).toBe(0);
});

test('the base layer closes its own newest overlay under one of the stack, and never uses a number twice', async () => {
  const first = ModalUtil.showModal(view('甲'));
  const second = ModalUtil.showModal(view('乙'));
  stack.showModal(view('丙'));
  await change(() => ModalUtil.closeModal(second));
  await change(() => ModalUtil.updateLastModal(view('丁')));
  expect(shown()).toBe('页面甲丙');
  await change(ModalUtil.closeLastModel);
  expect(shown()).toBe('页面丙');
  expect([second - first, ModalUtil.showModal(view('')) - second]).toEqual([1, 1]);
});

test.each([
  ['Confirm', (fun: () => void) => showCustomConfirm({title: '问', btnSource: [{text: '好', fun}]})],
  ['DeleteModal', (fun: () => void) => DeleteModal.show({title: '问', content: '', buttonArray: [{text: '好'}]}, fun)],
  ['Alert', (fun: () => void) => Alert.show('问', '', [{text: '好', onPress: fun}])],
])('%s runs the action, closes itself and leaves the dialog that the action opened', async (_, open) => {
  open(() => stack.showModal(view('下一个')));
  await pass(300);
  await press('好');
  await pass(300);
  expect(shown()).toBe('页面下一个');
});

test('a dialog whose action fails does not stay over the app', async () => {
  const failure = vi.fn();
  window.addEventListener(
    'error',
    event => {
      event.preventDefault();
      failure();
    },
    {once: true},
  );
  showCustomConfirm({
    btnSource: [
      {
        text: '好',
        fun: () => {
          throw new Error('失败');
        },
      },
    ],
  });
  await pass(300);
  await press('好');
  await pass(300);
  expect([shown(), failure.mock.calls.length]).toEqual(['页面', 1]);
});

test('the index of the pressed button is reported, and the back key passes under confirm dialogs', async () => {
  const answer = vi.fn();
  DeleteModal.show({title: '删除', content: '', buttonArray: [{text: '取消'}, {text: '确定'}]}, answer);
  await pass(300);
  await backKey();
  expect(DeleteModal.isModalExist).toBe(true);
  await press('确定');
  expect([answer.mock.calls, DeleteModal.isModalExist]).toEqual([[[1]], false]);
});

test('a frame that was closed from elsewhere no longer answers the back key', async () => {
  const onClose = vi.fn();
  const number = ModalSimple.show({view: view('框'), onClose});
  await pass(0);
  await change(() => ModalUtil.closeModal(number));
  ModalUtil.showModal(view('别的'));
  await backKey();
  expect([shown(), onClose.mock.calls.length]).toEqual(['页面别的', 0]);
});

test('a frame with a request handler leaves the back key to the page too', async () => {
  const onRequestClose = vi.fn();
  const page = showOverlay(view('下层'), {place: 'fill'});
  ModalSimple.show({view: view('框'), onRequestClose});
  await pass(0);
  await backKey();
  await pass(300);
  expect([shown(), onRequestClose.mock.calls.length]).toEqual(['页面框', 1]);
  page.close();
});

test('the facade closes by index and from the top, and tells each one that it closed', async () => {
  const closed: string[] = [];
  const [first] = ['一', '二', '三'].map(text =>
    SizedModal.show({view: view(text), viewSize: {width: '100%', height: 100}, onClose: () => void closed.push(text)}),
  );
  await change(() => SizedModal.close(first));
  await change(() => SizedModal.close());
  await backKey();
  expect(closed).toEqual(['一', '三', '二']);
  await pass(300);
});

test('a sheet is gone before its callback opens the next dialog, and keeps the pace of the one before', async () => {
  showRiseModal(view('面板'), 350, 200);
  await pass(250);
  const after = vi.fn(() => void stack.showModal(view('付款')));
  closeRiseModal(after);
  await pass(150);
  expect([shown(), after.mock.calls.length]).toEqual(['页面面板', 0]);
  await pass(100);
  expect(shown()).toBe('页面付款');
  await change(stack.destroyLastSibling);

  showRiseModal(view('第二张'), 350);
  await pass(250);
  closeRiseModal();
  await pass(250);
  expect(shown()).toBe('页面');
});

test('a press beside a sheet tells its owner at once, and a dialog opened by that stays', async () => {
  const onMaskPress = vi.fn(() => void stack.showModal(view('问')));
  showRiseModal(view('面板'), 350, 200, onMaskPress);
  await pass(250);
  await press('关闭');
  await press('关闭');
  expect([onMaskPress.mock.calls.length, shown()]).toEqual([1, '页面面板问']);
  await pass(250);
  expect(shown()).toBe('页面问');
  // No sheet is open: the key is not for it.
  await backKey();
  expect(shown()).toBe('页面问');
});

test('the loading overlay is one for all, shows the first text, and ends 60 s after it was last asked for', async () => {
  const late = vi.fn();
  PublicState.showState('一');
  await pass(59_000);
  PublicState.showState('二', late);
  await pass(59_999);
  expect([shown(), late.mock.calls.length]).toEqual(['页面一', 0]);
  await pass(1);
  expect([shown(), late.mock.calls.length]).toEqual(['页面', 1]);
  PublicState.showState();
  PublicState.closeState();
  PublicState.closeState();
  await pass(60_000);
  expect(late.mock.calls.length).toBe(1);
});
