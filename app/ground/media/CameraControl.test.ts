/*
 * Runs CameraControl with a made-up camera and a clock that the tests move on, to see when a video
 * starts, when it ends and what is left in `taken`.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest';
import {CameraControl, LONGEST, type Takes} from './CameraControl.ts';

const media = (mime: string) => ({path: 'blob:1', mime, name: 'x'});

function cameraFor(takes: Takes, prepare = async () => {}) {
  const control = new CameraControl(takes);
  let stop = () => {};
  control.camera = {
    take: async () => media('image/jpeg'),
    prepare,
    // Doesn't end by itself, whatever length is asked for, so a video that ends shows that the
    // control called `stop`.
    film: () => new Promise(resolve => (stop = () => resolve(media('video/mp4')))),
    stop: () => stop(),
  };
  control.setReady(true);
  return control;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a video ends when its button is let go, or when it is long enough', async () => {
  const control = cameraFor('any');
  // Not awaited yet: it would wait for a stop that comes with the clock.
  let recording = control.record();
  // 9.5 seconds are 95 ticks, below the 100 that end a video; the next second passes them.
  await vi.advanceTimersByTimeAsync(LONGEST * 1000 - 500);
  expect([control.isRecording, control.taken]).toEqual([true, undefined]);
  await vi.advanceTimersByTimeAsync(1000);
  await recording;
  expect([control.isRecording, control.ticks, control.taken?.mime]).toEqual([false, 0, 'video/mp4']);

  control.discard();
  recording = control.record();
  await vi.advanceTimersByTimeAsync(3000);
  control.stop();
  await recording;
  expect([control.isRecording, control.taken?.mime]).toEqual([false, 'video/mp4']);
});

test('who lifts their finger to answer the phone gets no video of that moment', async () => {
  let answer = () => {};
  const control = cameraFor('any', () => new Promise(resolve => (answer = resolve)));
  const recording = control.record();
  await vi.advanceTimersByTimeAsync(100);
  // Let go before `prepare` is answered, so `record` turns back without filming. The photo
  // afterwards shows that the control is free again.
  control.stop();
  answer();
  await recording;
  expect([control.isRecording, control.taken]).toEqual([false, undefined]);
  await control.take();
  expect(control.taken!.mime).toBe('image/jpeg');
});

test('who asks for one kind gets no other', async () => {
  const [photos, videos] = [cameraFor('photo'), cameraFor('video')];
  // A long press falls back to a photo here, while `take` does nothing for videos.
  await photos.record();
  await videos.take();
  expect([photos.taken?.mime, videos.taken]).toEqual(['image/jpeg', undefined]);
});

// 100 points are the whole way: 150 would be 1.5 and is cut to 1.
test.each([
  [50, 0.5],
  [150, 1],
  [-30, 0],
])('fingers that moved %i points apart show it %f closer', (apart, zoom) => {
  const control = cameraFor('any');
  control.pinch(apart);
  expect(control.zoom).toBe(zoom);
});
