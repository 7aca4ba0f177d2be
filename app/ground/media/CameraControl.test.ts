import {expect, test, vi} from 'vitest';
import {CameraControl, LONGEST, type Takes} from './CameraControl.ts';

const media = (mime: string) => ({path: 'blob:1', mime, name: 'x'});

function cameraFor(takes: Takes) {
  const control = new CameraControl(takes);
  let stop = () => {};
  control.camera = {
    take: async () => media('image/jpeg'),
    record: () => new Promise(resolve => (stop = () => resolve(media('video/mp4')))),
    stop: () => stop(),
  };
  control.setReady(true);
  return control;
}

test('a video ends by itself when it is long enough', async () => {
  vi.useFakeTimers();
  const control = cameraFor('any');
  const recording = control.record();
  await vi.advanceTimersByTimeAsync(LONGEST * 1000 - 500);
  expect([control.isRecording, control.taken]).toEqual([true, undefined]);
  await vi.advanceTimersByTimeAsync(1000);
  await recording;
  expect([control.isRecording, control.seconds, control.taken?.mime]).toEqual([false, 0, 'video/mp4']);
  vi.useRealTimers();
});

test('who asks for one kind gets no other', async () => {
  const [photos, videos] = [cameraFor('photo'), cameraFor('video')];
  await photos.record();
  await videos.take();
  expect([photos.taken?.mime, videos.taken]).toEqual(['image/jpeg', undefined]);
});
