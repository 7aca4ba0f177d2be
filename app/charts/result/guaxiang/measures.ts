import {adapterSize, spText} from '../../../ground/shell/scaling.ts';
import {metrics} from '../../../ground/shell/screen.ts';
import {type} from '../../../ground/skins/look.ts';

/** In a card among others a chart has less room, and says less. */
export type Layout = 'normal' | 'scaled' | 'compact';

/** On a short screen, too, all six lines are to be seen at once. */
const ROW = metrics.height < 700 ? 40 : 47;

const layouts = {
  normal: {text: type.text - 1, note: type.caption - 1, line: 46, row: ROW},
  scaled: {text: 12, note: 10, line: 38, row: 36},
  compact: {text: 11, note: 9, line: 28, row: 24},
};

const GAP = 4;

/**
 * The columns of a chart. Chinese characters are as wide as they are high, so each column is as wide as what stands in it, in
 * every row and at every font step; what is left over goes between them.
 */
export function measuresOf(layout: Layout) {
  const {text, note, line, row} = layouts[layout];
  const character = adapterSize(text);
  const small = adapterSize(note);
  const lineWidth = Math.round(spText(line));
  return {
    text,
    note,
    row: Math.round(spText(row)),
    spirit: Math.ceil(small * (layout === 'compact' ? 1 : 2)) + 2 * GAP,
    line: {width: lineWidth, height: Math.round(lineWidth / 5.2)},
    mark: Math.ceil(character) + GAP,
    result: Math.ceil(small * 2 + character * 2) + 3 * GAP,
  };
}

export type Measures = ReturnType<typeof measuresOf>;
