import type {Art} from './art.ts';
import type {casting} from './casting.ts';
import type {people} from './people.ts';
import type {replies} from './replies.ts';
import {signs} from './signs.ts';

/** Every picture that we have; to add one, give it a name and a drawing in the catalogue of its area. */
export type PictureName = keyof typeof signs | keyof typeof casting | keyof typeof people | keyof typeof replies;

type Pictures = Record<string, Art | undefined>;

/** Areas are loaded with the first page that shows one of their pictures; the last one takes what the others don't. */
const areas: {names: RegExp; load(): Promise<Pictures>; pictures?: Pictures}[] = [
  {names: /^(reply|offerPrompt)/, load: async () => (await import('./replies.ts')).replies},
  {
    names: /^(yaogua|qigua|imageRadio|inputcue|shance|guaxiang|guideImg|mingpan|coverButton)/,
    load: async () => (await import('./casting.ts')).casting,
  },
  {names: /^/, load: async () => (await import('./people.ts')).people},
];

const areaOf = (name: string) => areas.find(area => area.names.test(name))!;

/** The picture, where its area is there already. */
export const findPicture = (name: string): Art | undefined =>
  (signs as Pictures)[name] ?? areaOf(name).pictures?.[name];

export async function loadPicture(name: string) {
  const area = areaOf(name);
  area.pictures ??= await area.load();
  return findPicture(name);
}
