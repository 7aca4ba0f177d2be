import {gotoCheck} from '../../ground/shell/powers.ts';
import {PaiPanService} from '../paipan/index.ts';

export async function openCase(id: number) {
  const page = await PaiPanService.getPaiPanData(id, true);
  if (page) await gotoCheck('publicResultPage', undefined, {...page, isHideGZInfo: true});
}
