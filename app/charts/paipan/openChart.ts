import {actionCheck} from '../../ground/shell/powers.ts';
import {PaiPanService} from './PaiPanService.ts';

/** Opens a chart from a list: a guest logs in first, and then gets to see it. */
export const openChart = ({paipanId}: {paipanId: number}) =>
  void actionCheck('goPaipanPage', paipanId, undefined, undefined, () => void PaiPanService.goPaiPanPage(paipanId));
