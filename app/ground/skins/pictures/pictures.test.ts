/*
 * Checks that each name in the four catalogues can be found through the index, which catches a key
 * whose beginning sends it to the wrong area.
 */
import {expect, test, vi} from 'vitest';
import {findPicture, loadPicture} from './index.ts';
import {casting} from './casting.ts';
import {people} from './people.ts';
import {replies} from './replies.ts';
import {signs} from './signs.ts';

// Its build for Node can't be read here, and nothing is drawn.
vi.mock('react-native-svg', () => ({default: null, Path: null}));

test('every picture is looked for in the area that has it', async () => {
  const names = [signs, casting, people, replies].flatMap(area => Object.keys(area));
  // Stands before the first load, so it shows that signs need no waiting.
  expect(findPicture('goBack.png')).toBeDefined();
  for (const name of names) expect(await loadPicture(name), name).toBeDefined();
});
