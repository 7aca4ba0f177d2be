/*
 * Checks when a refused permission leads to a prompt, with a browser whose answer each test sets
 * and a dialog presenter that only collects. Refusals come in two ways, from a request or as a
 * requestPermission event, and both end in the same prompts.
 */
import {beforeEach, expect, test} from 'vitest';
import {emitter} from './ListenerManager.ts';
import {PermissionUtil, SimplePermission} from './PermissionUtil.ts';
import {providePrompts} from './prompts.ts';

/** What the user answers when the browser asks. */
let answer: 'NotAllowedError' | 'NotFoundError' | undefined;
Object.assign(navigator, {
  mediaDevices: {
    async getUserMedia() {
      if (answer) throw Object.assign(new Error(), {name: answer});
      return {getTracks: () => []};
    },
  },
});

type Dialog = {content: string; onClose?(): void};
const asked: Dialog[] = [];
const reasons = () =>
  asked.splice(0).map(({content, onClose}) => {
    // Closing lets the same reason be shown again. Emptying the asked list alone would leave it
    // marked as on the screen, and a later test would get no prompt for it.
    onClose?.();
    return /摄像头|麦克风|存储空间/.exec(content)?.[0];
  });
providePrompts({showCustomConfirm: dialog => void asked.push(dialog)});

beforeEach(() => {
  answer = undefined;
  asked.length = 0;
});

test('a refusal says once what the permission is for', async () => {
  expect(await PermissionUtil.checkCameraPermission()).toBe(true);
  expect(reasons()).toEqual([]);
  answer = 'NotAllowedError';
  expect(await PermissionUtil.checkCameraPermission()).toBe(false);
  // The first dialog is still open, so the same reason isn't shown twice.
  expect(await PermissionUtil.checkPermission('camera')).toBe(false);
  expect(reasons()).toEqual(['摄像头']);
  expect(await PermissionUtil.checkPermission(SimplePermission.MICRO_PERMISSION)).toBe(false);
  expect(reasons()).toEqual(['麦克风']);
});

test('what the device lacks is no refusal', async () => {
  answer = 'NotFoundError';
  await expect(PermissionUtil.checkPermission('camera')).rejects.toBe('unavailable');
  expect(reasons()).toEqual([]);
});

test('a refusal that the phone tells is ignored only when the app had asked itself', async () => {
  const subscription = PermissionUtil.addPermissionListener();
  const refused = Object.fromEntries(
    [...SimplePermission.ANDROID_STORAGE_PERMISSION, ...SimplePermission.MICRO_PERMISSION].map(name => [name, '-1']),
  );
  await PermissionUtil.checkPermission('camera');
  // The request above has set the flag that swallows one event. This one uses it up, so the next
  // one prompts.
  emitter.emit('requestPermission', refused);
  expect(reasons()).toEqual([]);
  emitter.emit('requestPermission', refused);
  expect(reasons()).toEqual(['存储空间', '麦克风']);
  subscription.remove();
});
