/** A button's place and size within the layer that the menu is drawn in. */
export type Anchor = {pageX: number; pageY: number; buttonWidth: number; buttonHeight: number};

const WIDTH = 168;
const GAP = 4;
/** To the edges of the screen. */
const MARGIN = 12;

/**
 * Places a menu below its button, or above it if the room below is too small; from the button's left edge, or up to its right
 * edge if the button stands far enough from the screen's own.
 */
export function placeMenu({pageX, pageY, buttonWidth, buttonHeight}: Anchor, screenHeight: number, height: number) {
  const below = pageY + buttonHeight + GAP;
  const up = below + height + MARGIN > screenHeight && pageY > screenHeight / 2;
  const end = pageX + buttonWidth;
  return {
    width: WIDTH,
    left: Math.max(MARGIN, end > WIDTH + MARGIN ? end - WIDTH : pageX),
    ...(up
      ? {bottom: screenHeight - pageY + GAP, maxHeight: pageY - GAP - MARGIN}
      : {top: below, maxHeight: screenHeight - below - MARGIN}),
  };
}
