import {PaiPanService} from '../../charts/paipan/index.ts';
import {FoldGuaxiang} from '../../charts/result/index.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';

/** The chart of which is spoken below, to be unfolded while one writes. */
export const ChartHead = ({paiPanId}: {paiPanId: number}) => (
  <Loaded load={() => PaiPanService.fetchChart(paiPanId)} waiting={<WaitingRows count={1} />}>
    {chart => <FoldGuaxiang data={chart} />}
  </Loaded>
);
