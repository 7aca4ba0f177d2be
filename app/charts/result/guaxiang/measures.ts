import {lineSize} from '../../../ground/kit/AdaptorText.tsx';
import {FontSizeStore} from '../../../ground/shell/FontSizeStore.ts';
import {adapterSize, spText} from '../../../ground/shell/scaling.ts';
import {metrics} from '../../../ground/shell/screen.ts';
import {type} from '../../../ground/skins/look.ts';

/** In a card among others a chart has less room, and says less. */
export type Layout = 'normal' | 'help' | 'scaled' | 'compact';

/** On a short screen, too, all six lines are to be seen at once. */
const ROW = metrics.height < 700 ? 40 : 47;
/** With each point that the user's font adds: a row holds a line of text and, below it, its notes. */
const GROWTH = metrics.height < 700 ? 1.5 : 2;

const layouts = {
  normal: {name: type.body, text: type.text, note: type.caption, line: 46, row: ROW},
  // Says more of each line in shorter words.
  help: {name: type.body, text: type.text, note: type.caption, line: 36, row: ROW + 6},
  scaled: {name: type.text, text: type.side, note: type.caption, line: 38, row: 40},
  compact: {name: type.side, text: type.caption, note: type.caption, line: 28, row: 24},
};

const GAP = 4;
/** A spelled line takes two lines of text, which need this much more. */
const SECOND_LINE = 4;

/**
 * The columns of a chart. Chinese characters are as wide as they are high, so each column is as wide as what stands in it, in
 * every row and at every font step; what is left over goes between them. Whole points keep the columns straight.
 */
export function measuresOf(layout: Layout, isSpelled = false): Measures {
  if (isSpelled) return spelledMeasuresOf(layout);
  const {name, text, note, line, row} = layouts[layout];
  const isShort = layout === 'compact' || layout === 'help';
  const character = adapterSize(text);
  const small = adapterSize(note);
  const spirit = Math.ceil(small * (isShort ? 1 : 2)) + 2 * GAP;
  const mark = Math.ceil(character) + 2 * GAP;
  const result = Math.ceil(small * 2 + character * 2) + 3 * GAP;
  // Relation, branch and element, then a tag with edges of its own; the reading aid has two more signs.
  const bearing = 4 * character + small + 5 * GAP + (layout === 'help' ? 2 * (small + GAP) : 0);
  const room = metrics.width - sidesOf(layout) - spirit - bearing - mark - result;
  // At the larger steps the lines give way to the words.
  const lineWidth = Math.round(
    layout === 'compact' ? spText(line) : Math.min(spText(line), Math.max(SHORTEST, room / 2)),
  );
  const height = spText(row) + GROWTH * Math.max(0, FontSizeStore.fontS);
  return {
    isSpelled,
    name,
    text,
    note,
    row: Math.round(height),
    spirit,
    line: {width: lineWidth, height: Math.round(spText(line) / 5.2)},
    sign: Math.ceil(small),
    mark,
    result,
    /** Notes stand between their own line and the next. */
    noteTop: Math.round((height + character) / 2) + 2,
  };
}

/** The room that a card as wide as the page keeps free at its sides. */
const SIDES = 48;
/** A card in a list is this much narrower than the page. */
const CARD = 16;
const sidesOf = (layout: Layout) => (layout === 'scaled' ? SIDES + CARD : SIDES);

/**
 * The same columns where signs are words: what a line bears stands in two lines, so that its column stays narrow. The lines
 * themselves give way to the words.
 */
function spelledMeasuresOf(layout: Layout, smaller = 0): Measures {
  const {text, line, row, ...full} = measuresOf(layout);
  const rest = {...full, note: full.note - smaller};
  const isHelp = layout === 'help';
  const size = Math.min(text, type.side) - smaller;
  const letters = (count: number, of: number) => Math.ceil(adapterSize(of) * 0.6 * count) + GAP;
  // A spelled line needs two lines of text, with its notes between them and the next line, which they don't touch.
  const words = 2 * spText(SPELLED_LINE) + lineSize(NOTE_LINE) + CLEAR;
  const height = layout === 'compact' ? row + SECOND_LINE : Math.max(row + SECOND_LINE, Math.ceil(words));
  const named = letters('Dragon'.length + 0.5, rest.note);
  const result = letters('Chen Earth'.length, isHelp ? rest.note : size);
  // "Other" stands for the tag, whose edges need room as well.
  const bearing = letters('Wealth Other'.length, size) + (isHelp ? letters('Helps'.length, rest.note) : 0);
  const room = metrics.width - sidesOf(layout) - bearing - rest.mark - result;
  const widthBeside = (column: number) =>
    layout === 'compact' ? line.width : Math.min(line.width, Math.floor((room - column) / 2));
  // At the larger steps the words would leave nothing of the lines.
  const isNarrow = widthBeside(named) < SHORTEST;
  if (isNarrow && smaller < MOST_SMALLER) return spelledMeasuresOf(layout, smaller + 1);
  const spirit = isNarrow ? 0 : named;
  return {
    ...rest,
    isSpelled: true,
    name: type.text,
    text: size,
    line: {...line, width: widthBeside(spirit)},
    row: height,
    spirit,
    result,
    noteTop: Math.round((height + 2 * spText(SPELLED_LINE)) / 2),
  };
}

/** A broken line is still told from a whole one. */
const SHORTEST = 20;
/** Points by which texts may shrink: the largest font step adds as many. */
const MOST_SMALLER = 3;

/** How high a line of spelled signs is. */
export const SPELLED_LINE = 17;
/** And one of notes. */
export const NOTE_LINE = 14;
/** Between notes and the next line. */
const CLEAR = 6;

export type Measures = {
  isSpelled: boolean;
  /** Sizes of texts, before the user's font step. */
  name: number;
  text: number;
  note: number;
  row: number;
  /** 0 where a small phone has no room for the spirits, which only colour the picture. */
  spirit: number;
  line: {width: number; height: number};
  sign: number;
  mark: number;
  result: number;
  noteTop: number;
};
