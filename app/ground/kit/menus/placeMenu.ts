/** A button's place and size on the screen. */
export type Anchor = {pageX: number; pageY: number; buttonWidth: number; buttonHeight: number};

export type MenuSize = {
  /** Height of an item and room for the pointer, by which it is decided where the menu opens. */
  itemWH?: number;
  triangleWH?: number;
  listWidth?: number;
  /** The lines that the menu keeps to; without them it touches its button. */
  edges?(anchor: Anchor): {above: number; below: number; right: number};
};

const touching = ({pageX, pageY, buttonWidth, buttonHeight}: Anchor) => ({
  above: pageY,
  below: pageY + buttonHeight,
  right: pageX + buttonWidth,
});

/** The lowest part of the screen is not for menus. */
const MARGIN = 40;

/**
 * Where a menu stands: below its button, or above it where the room below is too small; from the button's left edge, or up to
 * its right edge where the button stands far enough from the screen's own.
 */
export function placeMenu(anchor: Anchor, screenHeight: number, items: number, size: MenuSize = {}) {
  const {itemWH = 34, triangleWH = 5, listWidth = 120, edges = touching} = size;
  const {above, below, right} = edges(anchor);
  const up = screenHeight - MARGIN - anchor.pageY < itemWH * items + triangleWH;
  const atLeft = anchor.pageX < listWidth;
  return {
    up,
    atLeft,
    box: {
      ...(up ? {bottom: screenHeight - above, maxHeight: above} : {top: below, maxHeight: screenHeight - below}),
      left: atLeft ? anchor.pageX : right - listWidth,
      width: listWidth,
    },
  };
}
