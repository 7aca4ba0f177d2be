/*
 * Drives RecommendApkAction through the events of a download it did not start itself, and checks
 * that pausing holds.
 */
import {expect, test} from 'vitest';
import type {RecommendedApp} from '../../../service/entrance/apps/index.ts';
import {emitter} from '../../ground/platform/emitter.ts';
import {RecommendApkAction} from './RecommendApkAction.ts';

const MEGABYTE = 1024 * 1024;
/**
 * The event name ends in the file name, which the action takes from the last part of the download
 * URL.
 */
const arrived = (part: number) =>
  emitter.emit('downloadLoadingbz.apk', {receiveBytes: part * MEGABYTE, totalBytes: 10 * MEGABYTE});

test('a page shows the download that an earlier one has begun, and a stopped one stays stopped', () => {
  const action = new RecommendApkAction({downloadUrl: 'https://example.com/bz.apk'} as RecommendedApp);
  const leave = action.follow();
  arrived(5);
  expect([action.state, action.sizes, action.part]).toEqual(['loading', [5, 10], 0.5]);
  action.stopDownload();
  // Stopping follows the file again, so progress can still arrive; `progressed` ignores it while
  // paused, and the sizes stay at 5 of 10.
  arrived(6);
  expect([action.state, action.sizes]).toEqual(['paused', [5, 10]]);
  leave();
  // After `leave` nobody listens, so even a completed download leaves the state alone.
  emitter.emit('downloadOnCompletebz.apk', {onCompleteData: 'bz.apk'});
  expect(action.state).toBe('paused');
});
