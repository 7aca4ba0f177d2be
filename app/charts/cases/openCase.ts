import {gotoCheck} from '../../ground/shell/powers.ts';
import {PaiPanService} from '../paipan/index.ts';

/** The service knows by this key what to leave out, on the page and in all that it asks for. */
const AS_CASE = 'case';

export async function openCase(id: number) {
  const page = await PaiPanService.getPaiPanData(id, true, AS_CASE);
  if (page) await gotoCheck('publicResultPage', undefined, page);
}
