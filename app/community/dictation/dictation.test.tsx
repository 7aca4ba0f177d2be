import {expect, test, vi} from 'vitest';
import {draw, pass, press, shown} from '../../testing/screen.tsx';
import {AsrPanel} from './AsrPanel.tsx';
import {groupsOf, hillOf, layoutOf} from './volumeBars.ts';

test('the volume lifts a hill of bars, in the middle of the strip first', () => {
  expect(layoutOf(356, 150)).toEqual({count: 71, unit: 6});
  const groups = groupsOf(71);
  // Dividing a group's first bar by 7 gives the group's number: 71 bars make 11 groups, number 5
  // is the middle one, and number 10 has just bar 70.
  expect(groups.map(group => group[0] / 7)).toEqual([5, 4, 6, 3, 7, 2, 8, 1, 9, 0, 10]);
  expect(groups.at(-1)).toEqual([70]);
  const steps = (volume: number) => hillOf(volume, 1).map(height => height - 20);
  expect(steps(20)).toEqual([5, 10, 15, 20, 15, 10, 5]);
  // 10 gives a step of 2 and a rest of 2, so the side is 2, 4 + 1, 6 + 1 below the top of 10.
  expect(steps(10)).toEqual([2, 5, 7, 10, 7, 5, 2]);
  expect(steps(1)).toEqual([0, 1, 2, 3, 2, 1, 0]);
  expect(steps(25)).toEqual(steps(20));
});

/** A browser's recogniser, which hears what the test says. */
class Recogniser extends EventTarget {
  static latest: Recogniser;
  start() {
    Recogniser.latest = this;
    this.dispatchEvent(new Event('start'));
  }
  stop() {
    this.dispatchEvent(new Event('end'));
  }
  hear(transcript: string) {
    const results = [Object.assign([{transcript, confidence: 1}], {isFinal: true})];
    this.dispatchEvent(Object.assign(new Event('result'), {results, resultIndex: 0}));
  }
}

test('spoken words reach the writer, and silence is told', async () => {
  vi.stubGlobal('webkitSpeechRecognition', Recogniser);
  const written: string[] = [];
  await draw(<AsrPanel languages={[]} onResult={text => written.push(text)} />);
  await press('点一下，开始说话');
  Recogniser.latest.hear('财爻持世');
  await press('说完了');
  expect(written).toEqual(['财爻持世']);

  await pass(1000);
  await press('点一下，开始说话');
  await press('说完了');
  expect(written).toHaveLength(1);
  expect(shown()).toContain('没有听清，请再说一遍');
});
