import type {ActionName, Params} from '../../ground/network/contract.ts';
import {ask} from '../../ground/network/ask.ts';

const AdvType = {ORDINARY: 0, NOTICE: 1} as const;
type Pressed = {id: number; advType: number};

/** Nobody waits for these. */
function post<A extends ActionName<'advertStatistic'>>(action: A, params: Params<'advertStatistic', A>) {
  return ask('advertStatistic', action, params).then(
    () => true,
    () => false,
  );
}

const keyOf = ({id: businessUniqueKey, advType}: Pressed) => ({businessUniqueKey, advType});

/** The entry that was pressed last, and whether a chart was cast since. */
let pressed: Pressed | undefined;
let hasCast = false;

/** Tells the service what adverts and notices are good for: who saw them, pressed them, and then cast a chart and published it. */
export const AdvertStatisticManager = {
  addShowOrdinaryAdvEvent(adverts: readonly {id?: number}[]) {
    const ids = adverts.flatMap(({id}) => id ?? []);
    if (ids.length)
      void post('batchAddShowNun', {businessUniqueKeys: ids.map(id => `${id},`).join(''), advType: AdvType.ORDINARY});
  },

  addShowPopupAdvEvent: ({id}: {id: number}) => void post('addShowStatistic', keyOf({id, advType: AdvType.NOTICE})),

  clickOrdinaryAdvEvent: ({id}: {id?: number}) => press(id, AdvType.ORDINARY),
  clickPopupAdvEvent: ({id}: {id: number}) => press(id, AdvType.NOTICE),

  createPaiPanEvent() {
    if (!pressed) return;
    hasCast = true;
    void post('addGuidePaiPanStatistic', keyOf(pressed));
  },

  async createOfferPaiPanEvent() {
    if (pressed && hasCast && (await post('addGuideOfferStatistic', keyOf(pressed)))) AdvertStatisticManager.clean();
  },

  clean() {
    pressed = undefined;
    hasCast = false;
  },
};

function press(id: number | undefined, advType: number) {
  if (!id) return;
  pressed = {id, advType};
  hasCast = false;
  void post('addClickStatistic', keyOf(pressed));
}
