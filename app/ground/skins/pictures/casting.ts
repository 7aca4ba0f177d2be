/*
 * Draws the pictures for the names that begin with yaogua, qigua, imageRadioButton, inputcue,
 * shance, guaxiang, guideImg, mingpan and coverButton. Pieces that serve several names are built
 * once as constants, and the catalogue at the end ties names to them. The index imports this
 * module on demand, so the drawing here is done when the first picture of the area is asked for.
 * Coordinates are on the grid of 24.
 */
import Clock from 'lucide-react-native/icons/clock';
import Cpu from 'lucide-react-native/icons/cpu';
import Flame from 'lucide-react-native/icons/flame';
import Hash from 'lucide-react-native/icons/hash';
import Pencil from 'lucide-react-native/icons/pencil';
import PencilLine from 'lucide-react-native/icons/pencil-line';
import Vibrate from 'lucide-react-native/icons/vibrate';
import {catalogue, drawn, sign} from './art.ts';
import {fill, line} from './shapes.ts';
import {glyphs} from './glyphs.ts';

/**
 * Shared by sign and drawn calls alike, so a change made in place would reach later users of the
 * object too.
 */
const disc = {disc: true};
const copper = '#7A4B12';

/**
 * The blank of both coin faces, listed from the back forward. The square runs clockwise and the
 * circle the other way, which keeps the hole open. The lighter layer has radius 10.7 against 11.5
 * and a hole of 6.8 against 6, so a dark rim of 0.8 shows outside and one of 0.4 around the hole.
 */
const coin = [
  fill('M12 .5a11.5 11.5 0 1 0 0 23a11.5 11.5 0 1 0 0-23zM9 9h6v6h-6z', '#C9983F'),
  fill('M12 1.3a10.7 10.7 0 1 0 0 21.4a10.7 10.7 0 1 0 0-21.4zM8.6 8.6h6.8v6.8h-6.8z', '#E4BC66'),
  fill('M12 1.3a10.7 10.7 0 0 0-10.1 14.2C3 9 8.5 4.3 15.8 2A10.7 10.7 0 0 0 12 1.3z', '#F3D993', 0.55),
  line('M12 2.1a9.9 9.9 0 1 0 0 19.8a9.9 9.9 0 1 0 0-19.8z', copper, 0.35),
  line('M8.8 8.8h6.4v6.4h-6.4z', copper, 0.6),
];

/** Whole and broken lines of a hexagram, from the top. */
const hexagram = (lines: string) =>
  drawn([
    line(
      [...lines]
        .map((one, at) => `M4 ${3.5 + at * 3.4}h${one === '1' ? '16' : `6.3M13.7 ${3.5 + at * 3.4}h6.3`}`)
        .join(''),
      undefined,
      1.8,
    ),
  ]);

/** The twelve palaces around their open middle. */
const fate = drawn([line('M4 4h16v16H4zM8 4v16M16 4v16M4 8h16M4 16h16M12 4v4M12 16v4M4 12h4M16 12h4', undefined, 1.3)]);
/**
 * Read from the top: whole, broken, whole, broken, broken, whole, at heights from 3.5 to 20.5.
 */
const chart = hexagram('101001');
const cue = sign(PencilLine);
const number = sign(Hash, disc);
/**
 * Two outlined coins centred on 8.7, 9.9 and 15.6, 14.1, each with a filled square of 1.6 on the
 * same centre.
 */
const toss = drawn(
  [
    line(
      'M8.7 6.5a3.4 3.4 0 1 0 0 6.8a3.4 3.4 0 1 0 0-6.8zM15.6 10.7a3.4 3.4 0 1 0 0 6.8a3.4 3.4 0 1 0 0-6.8z',
      undefined,
      1.3,
    ),
    fill('M7.9 9.1h1.6v1.6H7.9zM14.8 13.3h1.6v1.6h-1.6z'),
  ],
  disc,
);

/**
 * A new name must match the pattern of this area in the index, or it is looked for in another area
 * and not found.
 */
export const casting = catalogue({
  'yaogua/front.png': drawn([...coin, fill(glyphs.coinWords, copper)]),
  'yaogua/back.png': drawn([
    ...coin,
    line('M4.7 9.4c-1.3 1.1 1.1 1.9.2 3.1s.3 1.7 1 2.1M19.3 9.4c1.3 1.1-1.1 1.9-.2 3.1s-.3 1.7-1 2.1', copper, 0.9),
  ]),
  'qigua/autoCircle.png': sign(Cpu, disc),
  'qigua/manualCircle.png': sign(Pencil, disc),
  'qigua/onLineCircle.png': toss,
  'qigua/singularCircle.png': drawn([fill(glyphs.oneNumber)], disc),
  'qigua/evenCircle.png': drawn([fill(glyphs.twoNumbers)], disc),
  'qigua/timeCircle.png': sign(Clock, disc),
  'qigua/divineNameCircle.png': drawn([fill(glyphs.hexagramName)], disc),
  'qigua/hanziCircle.png': drawn([fill(glyphs.character)], disc),
  'qigua/shakeCircle.png': sign(Vibrate, disc),
  'imageRadioButton/numberRed.png': number,
  'imageRadioButton/numberBlue.png': number,
  'imageRadioButton/handGeneralizeRed.png': toss,
  'imageRadioButton/handGeneralizeBlue.png': toss,
  'inputcueRed.png': cue,
  'inputcueBlue.png': cue,
  'shance/hot2.png': sign(Flame, {color: '#E12F26'}),
  'guaxiang.png': chart,
  'guideImg/guaxiang.png': chart,
  'mingpan.png': fate,
  'coverButton/mingpan.png': fate,
});
