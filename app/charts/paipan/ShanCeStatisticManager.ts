import {ask} from '../../ground/network/ask.ts';
import {twoWay} from '../../ground/shell/twoWay.ts';

/** The place of an entry of the quick test. */
export const Position = twoWay({HOME: 0, XIAO_BAI: 1});
export type Position = 0 | 1;

const MODULE = 'shanCeStatistic';

/** Counts how an entry of the quick test leads to a chart, and the chart to a published question. */
export const ShanCeStatisticManager = {
  shanCeName: '' as string | undefined,
  position: undefined as Position | undefined,
  isCreatePaiPanSuccess: false,

  clickEvent(name: string, position: Position, remember = true) {
    ShanCeStatisticManager.shanCeName = remember ? name : undefined;
    ShanCeStatisticManager.position = remember ? position : undefined;
    void post('clickEvent', {name, position: ShanCeStatisticManager.position});
  },

  /** A chart is being cast; whether that succeeds is not known yet. */
  createPaiPanEvent() {
    const {shanCeName: name, position} = ShanCeStatisticManager;
    if (!name || position === undefined) return;
    ShanCeStatisticManager.isCreatePaiPanSuccess = true;
    void post('createPaiPanEvent', {name, position});
  },

  async createOfferPaiPanEvent() {
    const {shanCeName: name, position, isCreatePaiPanSuccess} = ShanCeStatisticManager;
    if (isCreatePaiPanSuccess && (await post('createOfferPaiPanEvent', {name, position})))
      ShanCeStatisticManager.clean();
  },

  clean() {
    ShanCeStatisticManager.shanCeName = undefined;
    ShanCeStatisticManager.position = undefined;
    ShanCeStatisticManager.isCreatePaiPanSuccess = false;
  },
};

type Event = 'clickEvent' | 'createPaiPanEvent' | 'createOfferPaiPanEvent';

/** Resolves whether it was counted. */
const post = (event: Event, entry: {name?: string; position?: Position}) =>
  ask(MODULE, event, entry).then(
    () => true,
    () => false,
  );
