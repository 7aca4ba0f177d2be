import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {getShanceDataSource} from '../paipan/index.ts';
import {isSpecial, type Kind, PICTURES} from './kinds.ts';

type Entry = {pageName: string; pageData: {type1Id: number}};

let entries: Promise<readonly Entry[]> | undefined;

/** The service's words for the special questions. Without them their form has words of its own. */
function specialEntries() {
  entries ??= getShanceDataSource().then(
    ({qigua}) => qigua.data,
    () => {
      entries = undefined;
      return [];
    },
  );
  return entries;
}

/** Opens the form on which a question of this kind is asked. */
export async function askAbout({name: title, type1Id, type2Id, births}: Kind) {
  if (births !== undefined) return gotoCheck('birthPage', undefined, {paiPanTypeId: births});
  if (isSpecial(type1Id)) {
    const entry = (await specialEntries()).find(({pageData}) => pageData.type1Id === type1Id);
    if (entry) return gotoNamed(entry.pageName, entry.pageData);
    return gotoCheck('page_shanchePage', undefined, {type1Id, title});
  }
  if (type1Id === PICTURES) return gotoCheck('page_XSQiGua', undefined, {title, type2Id});
  return gotoCheck('qiuCeGuide', undefined, {title, type1Id});
}
