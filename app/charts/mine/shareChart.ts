import {Log} from '../../ground/shell/Log.ts';
import {PaiPanService} from '../paipan/index.ts';
import {getShareData, shareManger} from '../result/index.ts';
import type {OwnRow} from './GroupedCharts.ts';

/** Shares one's own chart, from its row. Everybody who has the link can open one that isn't public. */
export async function shareChart(row: OwnRow) {
  const {id, isOpen} = row;
  try {
    const shareKey = isOpen ? undefined : await PaiPanService.getShareKey(id);
    shareManger.use.showShareModal?.(
      getShareData({...row, myDescribe: '', shareKey}),
      () => Log.warn('分享成功'),
      () => Log.warn('分享失败'),
    );
  } catch {
    // The request has said why.
  }
}
