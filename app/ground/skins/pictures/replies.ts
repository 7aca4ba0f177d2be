/*
 * Draws the pictures for names that begin with reply or offerPrompt: verdict seals, hiding tiles,
 * a dashed strip, a red packet and a range of icons. Words in the drawings are outlines taken from
 * the glyphs, filled like any other path. Tiles and dashes are worked out in code while the module
 * loads, before the catalogue that uses them. The index fetches the module on demand for the first
 * name of this kind.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import ClipboardCheck from 'lucide-react-native/icons/clipboard-check';
import Clock from 'lucide-react-native/icons/clock';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Flag from 'lucide-react-native/icons/flag';
import Frown from 'lucide-react-native/icons/frown';
import HeartCrack from 'lucide-react-native/icons/heart-crack';
import KeyRound from 'lucide-react-native/icons/key-round';
import Medal from 'lucide-react-native/icons/medal';
import Meh from 'lucide-react-native/icons/meh';
import MessageCircleQuestionMark from 'lucide-react-native/icons/message-circle-question-mark';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Smile from 'lucide-react-native/icons/smile';
import Target from 'lucide-react-native/icons/target';
import ThumbsDown from 'lucide-react-native/icons/thumbs-down';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import {type Art, catalogue, drawn, sign} from './art.ts';
import {fill, line} from './shapes.ts';
import {glyphs} from './glyphs.ts';
import {colours} from '../look.ts';

/**
 * Radius 10.2 with a stroke of 1.4 in the seal reaches 10.9 from the middle, so it stays within
 * the grid.
 */
const ring = 'M12 1.8a10.2 10.2 0 1 0 0 20.4a10.2 10.2 0 1 0 0-20.4z';
const innerRing = 'M12 4a8 8 0 1 0 0 16a8 8 0 1 0 0-16z';

/** A seal that the asker sets on a reply. */
const stamp = (word: string, color: string): Art =>
  drawn([line(ring, undefined, 1.4), line(innerRing, undefined, 0.5), fill(word)], {color});

/** Shades of a row's tiles, in no order that the eye would find. */
const shades = ['204132', '413025', '132504', '350241', '241350', '504213'];
/**
 * Six rows of six tiles, each 4 wide, cover the grid of 24 exactly. A digit sets the opacity: 0
 * gives 0.08 and 5 gives 0.33, so the first tile, with its 2, has 0.18. More digits or rows would
 * run past the edge.
 */
const tiles = shades.flatMap((row, y) =>
  [...row].map((shade, x) => fill(`M${x * 4} ${y * 4}h4v4h-4z`, undefined, 0.08 + Number(shade) * 0.05)),
);
/**
 * The tiles differ in opacity alone, so this one colour tints them all. Three names share the
 * drawing.
 */
const mosaic = drawn(tiles, {color: '#646A73', stretched: true});

let dashes = '';
// Puts a strip 0.6 wide at each whole step from 0 to 23, leaving gaps of 0.4. All of them go into
// one path, so the result is a single shape and not 24.
for (let x = 0; x < 24; x++) dashes += `M${x} 0h.6v24h-.6z`;

/**
 * The circle has no colour and is left to the accent, while the word on it is white. The seal for
 * a correct reply uses the same glyph without a colour, so there it goes with its rings. The
 * accent is read once, as the module loads.
 */
const accurate = drawn([fill('M12 1.5a10.5 10.5 0 1 0 0 21a10.5 10.5 0 1 0 0-21z'), fill(glyphs.accurate, '#FFFFFF')], {
  color: colours.accent,
});
const key = sign(KeyRound);

/**
 * Some names with these beginnings, such as offerPrompt/select.png and reply/reward/Close.png, are
 * among the signs and are answered from there first. A key added here must begin with reply or
 * offerPrompt to be found.
 */
export const replies = catalogue({
  'reply/feedbackWindow/select_accurate.png': accurate,
  'reply/feedbackWindow/select_accurate_bz.png': accurate,
  'reply/messageDisplay/correct.png': stamp(glyphs.accurate, '#E12F26'),
  'reply/messageDisplay/unCorrect.png': stamp(glyphs.wrong, '#8F959E'),
  'reply/messageDisplay/onChecking.png': stamp(glyphs.checking, '#2F86FF'),
  'reply/messageDisplay/noSense.png': stamp(glyphs.vague, '#C58A1B'),
  'reply/messageDisplay/decryptMosaic.png': mosaic,
  'reply/messageDisplay/feedBackMosaic.png': mosaic,
  'reply/messageDisplay/mosaic.png': mosaic,
  'reply/messageDisplay/arrowTarget.png': sign(Target),
  'reply/messageDisplay/heartBroken.png': sign(HeartCrack),
  'reply/messageDisplay/honor.png': sign(Medal, {color: '#E0A100'}),
  'reply/messageDisplay/warn.png': sign(TriangleAlert, {color: '#E12F26'}),
  'reply/lySubExprDisplay/key.png': key,
  'reply/inferBuyWindow/key.png': key,
  'reply/inferBuyWindow/book.png': sign(BookOpen),
  'reply/replyFloor/dashed.png': drawn([fill(dashes)], {color: '#DEE0E3', stretched: true}),
  'reply/reward/red_packet.png': drawn([
    fill(
      'M6.5 2h11A2.5 2.5 0 0 1 20 4.5v15a2.5 2.5 0 0 1-2.5 2.5h-11A2.5 2.5 0 0 1 4 19.5v-15A2.5 2.5 0 0 1 6.5 2z',
      '#E8473C',
    ),
    fill('M4 4.5A2.5 2.5 0 0 1 6.5 2h11A2.5 2.5 0 0 1 20 4.5v3.7c-2.3 1.7-5 2.6-8 2.6s-5.7-.9-8-2.6z', '#F26A5B'),
    fill('M12 7.6a3.2 3.2 0 1 0 0 6.4a3.2 3.2 0 1 0 0-6.4z', '#FFD36B'),
    fill('M10.9 9.7h2.2v2.2h-2.2z', '#E8473C'),
  ]),
  'reply/subFloor/praise.png': sign(ThumbsUp),
  'reply/subFloor/trample.png': sign(ThumbsDown),
  'reply/subFloor/await.png': sign(Clock),
  'reply/subFloor/insentience.png': sign(Meh),
  'replyPage/accurate1.png': sign(Target),
  'replyPage/inquiries.png': sign(MessagesSquare),
  'replyPage/report.png': sign(Flag),
  'replyPage/operation.png': sign(EllipsisVertical),
  'replyPage/ask_divination.png': sign(MessageCircleQuestionMark),
  'replyPage/ask_divination_bz.png': sign(MessageCircleQuestionMark),
  'offerPrompt/promptImg.png': sign(ClipboardCheck),
  'offerPrompt/laugh.png': sign(Smile, {color: '#FF9800'}),
  'offerPrompt/stay.png': sign(Meh, {color: '#8F959E'}),
  'offerPrompt/cry.png': sign(Frown, {color: '#607D8B'}),
});
