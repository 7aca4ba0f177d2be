/*
 * Draws a tab's icon by name, in one of two forms: strokes in the given colour at rest, a filled
 * body once selected. `TabIcon` only picks the list of shapes; `Drawing` paints it in order, so
 * white details must come after the body they lie on. Where one filled path holds an outline
 * within another, as in `circle`, the even-odd rule cuts the inner one out.
 */
import {Drawing} from './Drawing';
import {fill, line} from './shapes.ts';

/**
 * Three rows, the middle one broken: it runs from 8.5 to 10.5 and from 13.5 to 15.5, which leaves
 * a gap of 3 units.
 */
const trigram = 'M8.5 9.2h7M8.5 12h2M13.5 12h2M8.5 14.8h7';
const words = 'M8 9h8M8 12.5h5';
/**
 * Given to a shape as its own colour, so these details stay white whatever `color` the tab bar
 * passes.
 */
const white = '#FFFFFF';

/** Outlined while it rests, filled while its tab is shown. */
const icons = {
  pan: {
    resting: [
      line(
        'M10.7 3.1a1.8 1.8 0 0 1 2.6 0l7.6 7.6a1.8 1.8 0 0 1 0 2.6l-7.6 7.6a1.8 1.8 0 0 1-2.6 0l-7.6-7.6a1.8 1.8 0 0 1 0-2.6z',
      ),
      line(trigram),
    ],
    selected: [
      fill(
        'M10.2 2.6a2.5 2.5 0 0 1 3.6 0l7.6 7.6a2.5 2.5 0 0 1 0 3.6l-7.6 7.6a2.5 2.5 0 0 1-3.6 0l-7.6-7.6a2.5 2.5 0 0 1 0-3.6z',
      ),
      line(trigram, white),
    ],
  },
  news: {
    resting: [
      line(
        'M6.5 4h11A3.5 3.5 0 0 1 21 7.5v6a3.5 3.5 0 0 1-3.5 3.5H12l-4.6 3.4c-.4.3-.9 0-.9-.5V17A3.5 3.5 0 0 1 3 13.5v-6A3.5 3.5 0 0 1 6.5 4z',
      ),
      line(words),
    ],
    selected: [
      fill(
        'M6.5 3.2h11A4.3 4.3 0 0 1 21.8 7.5v6a4.3 4.3 0 0 1-4.3 4.3h-5.2l-4.4 3.3c-.9.7-2.2 0-2.2-1.1v-2.3A4.3 4.3 0 0 1 2.2 13.5v-6A4.3 4.3 0 0 1 6.5 3.2z',
      ),
      line(words, white),
    ],
  },
  circle: {
    resting: [line('M12 3a9 9 0 1 0 0 18a9 9 0 1 0 0-18zM15.8 8.2l-2.3 5.3-5.3 2.3 2.3-5.3z')],
    selected: [fill('M12 2.2a9.8 9.8 0 1 0 0 19.6a9.8 9.8 0 1 0 0-19.6zM17 7l-3 7-7 3 3-7z')],
  },
  offer: {
    resting: [
      line(
        'M7 3h10a2.5 2.5 0 0 1 2.5 2.5v13A2.5 2.5 0 0 1 17 21H7a2.5 2.5 0 0 1-2.5-2.5v-13A2.5 2.5 0 0 1 7 3zM4.7 7.5c2 1.8 4.5 2.7 7.3 2.7s5.3-.9 7.3-2.7M12 10.2a2.3 2.3 0 1 0 0 4.6a2.3 2.3 0 1 0 0-4.6z',
      ),
    ],
    selected: [
      fill('M7 2.2h10a3.3 3.3 0 0 1 3.3 3.3v13a3.3 3.3 0 0 1-3.3 3.3H7a3.3 3.3 0 0 1-3.3-3.3v-13A3.3 3.3 0 0 1 7 2.2z'),
      line('M3.8 7.5c2 1.8 5.2 2.7 8.2 2.7s6.2-.9 8.2-2.7', white),
      fill('M12 9.6a2.9 2.9 0 1 0 0 5.8a2.9 2.9 0 1 0 0-5.8z', white),
    ],
  },
  mine: {
    resting: [
      line(
        'M12 3.5a4.3 4.3 0 1 0 0 8.6a4.3 4.3 0 1 0 0-8.6zM4 19.2c.6-2.8 3.7-4.7 8-4.7s7.4 1.9 8 4.7c.15.7-.4 1.3-1.1 1.3H5.1c-.7 0-1.25-.6-1.1-1.3z',
      ),
    ],
    selected: [
      fill(
        'M12 2.7a5.1 5.1 0 1 0 0 10.2a5.1 5.1 0 1 0 0-10.2zM3.2 19c.7-3.2 4.2-5.3 8.8-5.3s8.1 2.1 8.8 5.3c.3 1.2-.7 2.3-1.9 2.3H5.1c-1.2 0-2.2-1.1-1.9-2.3z',
      ),
    ],
  },
};

type TabIconName = keyof typeof icons;
/**
 * `string & {}` accepts any string while editors still suggest the known names.
 */
type Props = {name: TabIconName | (string & {}); selected: boolean; color: string; size?: number};

export function TabIcon({name, selected, color, size = 24}: Props) {
  // The cast hides that `name` may be unknown; the lookup then gives undefined, and the check
  // below draws nothing.
  const icon = icons[name as TabIconName];
  return icon ? <Drawing shapes={selected ? icon.selected : icon.resting} color={color} size={size} /> : null;
}
