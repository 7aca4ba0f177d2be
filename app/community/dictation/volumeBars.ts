/** A bar is 1 wide and has 4 of space behind it. */
const STEP = 5;
const GROUP = 7;
export const REST = 20;
const LOUDEST = 20;
const QUIETEST = 3;

/** How many bars a strip has, and how high one step of the volume lifts them. */
export const layoutOf = (width: number, height: number) => ({
  count: Math.max(0, Math.ceil((width - 1) / STEP)),
  unit: Math.max(0, Math.floor((height - REST) / LOUDEST)),
});

/** The bars in groups of seven, the middle groups first: it's there that the eye looks. */
export function groupsOf(count: number) {
  const groups = Array.from({length: Math.ceil(count / GROUP)}, (_, index) => index);
  const fromEdge = (group: number) => Math.min(group, groups.length - 1 - group);
  return groups
    .sort((a, b) => fromEdge(b) - fromEdge(a) || a - b)
    .map(group => Array.from({length: Math.min(GROUP, count - group * GROUP)}, (_, key) => group * GROUP + key));
}

/** The heights to which one group rises for a volume: a hill with its top in the middle. */
export function hillOf(volume: number, unit: number) {
  const loud = Math.min(Math.max(volume, QUIETEST), LOUDEST);
  const step = Math.max(Math.floor(loud / 4), 1);
  const rest = loud % 4;
  const side =
    loud === QUIETEST
      ? [0, 1, 2]
      : [step + Number(rest >= 3), 2 * step + Number(rest >= 2), 3 * step + Number(rest >= 1)];
  return [...side, loud, ...side.toReversed()].map(steps => steps * unit + REST);
}
