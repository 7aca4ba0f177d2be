import {isLyPaiPan, type LyCast, type PaiPan} from '../paipan/index.ts';
import {linkTo} from '../../entrance/links/index.ts';
import type {Pages} from '../../ground/shell/pages.ts';

/** Stands in an address for a chart that nobody has saved: cast anew, it is the same one. */
export type UnsavedChart = {cast: LyCast};

const castOf = ({
  qigua,
  input,
  theTime,
  desc,
  myDescribe,
  type1,
  type2,
  name,
  sex,
  age,
  isyeziShi,
  ...other
}: PaiPan): LyCast => ({
  ...(isLyPaiPan(other.paiPanTypeId) ? {} : birthOf(other)),
  qigua,
  input,
  theTime,
  desc,
  myDescribe: myDescribe || undefined,
  type1,
  type2,
  name: name || undefined,
  sex,
  age: age || undefined,
  isyeziShi: isyeziShi || undefined,
});

/** The record of a birth tells more. */
const birthOf = (record: Partial<PaiPan>) => {
  const {paiPanTypeId, city, isUseSunTime, hePan} = record as Partial<LyCast>;
  return {paiPanTypeId, city, isUseSunTime, hePan};
};

/** The key that a link needs for a chart that was shared and not published. */
const keyOf = ({shareKey}: {shareKey?: string}) => (shareKey ? `&key=${shareKey}` : '');

/** The link that opens a chart's page again. */
export function linkToChart(data?: Pages['publicResultPage']) {
  const paipan = data?.paipan;
  if (!paipan) return undefined;
  if (paipan.id > 0) return `type=1&id=${paipan.id}${keyOf(paipan)}`;
  return linkTo('publicResultPage', {cast: castOf(paipan as PaiPan)} satisfies UnsavedChart);
}
