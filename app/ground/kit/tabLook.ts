import {colours, type} from '../skins/look.ts';

/** Tabs look the same whether they share the width or scroll. The active one stands out by weight, colour and line. */
export const tabText = {fontSize: type.text, color: colours.soft};
export const tabLine = {position: 'absolute', bottom: 0, width: 24, height: 3, borderRadius: 1.5} as const;
