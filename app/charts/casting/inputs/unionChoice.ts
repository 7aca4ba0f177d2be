type Leaf = {name: string; value: number};
/** A list of entries with their own lists; or just names, each with the names below it. */
export type UnionTree = readonly (Leaf & {values?: readonly Leaf[]})[];
export type UnionMap = Readonly<Record<string, readonly string[]>>;
export type UnionData = UnionTree | UnionMap;

export type Names = [first: string, second: string];

const isTree = (data: UnionData): data is UnionTree => Array.isArray(data);

/** First-level names with the names below them. */
export const levels = (data: UnionData): [string, readonly string[]][] =>
  isTree(data) ? data.map(({name, values = []}) => [name, values.map(child => child.name)]) : Object.entries(data);

/** What is chosen from the start; empty names for values that the tree doesn't have. */
export function defaultNames(data: UnionData, chosen?: readonly (number | string)[]): Names {
  if (!isTree(data)) return [String(chosen?.[0] ?? ''), String(chosen?.[1] ?? '')];
  const [type1, type2] = chosen ?? [0, 0];
  const first = data.find(({value}) => value === type1);
  const second = first?.values?.find(({value}) => value === type2);
  return first && second ? [first.name, second.name] : ['', ''];
}

/** The values behind two names; a map has none. */
export function valuesOf(data: UnionData, [first, second]: Names): number[] {
  if (!isTree(data)) return [];
  const entry = data.find(({name}) => name === first);
  const child = entry?.values?.find(({name}) => name === second);
  return entry && child ? [entry.value, child.value] : [];
}

type Start = {defaultSelectedValue?: readonly (number | string)[]; placeholder?: string; separate: string};

/** What the field says before anything is chosen in it. */
export function startText(data: UnionData, {defaultSelectedValue, placeholder, separate}: Start) {
  if (defaultSelectedValue) return defaultNames(data, defaultSelectedValue).join(separate);
  if (placeholder !== undefined) return placeholder;
  const [[first, [second]]] = levels(data);
  return [first, second].join(isTree(data) ? '/' : ' ');
}
