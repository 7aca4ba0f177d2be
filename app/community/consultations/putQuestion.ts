import {type PaiPan, PaiPanService} from '../../charts/paipan/index.ts';
import {completeForMasters} from '../../charts/result/index.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {t} from '../../ground/shell/I18n.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {helpOf} from '../question/index.ts';

export type Order = Reply<'dovAroZevoint', 'getOneToOneOrder'>;

const text = (key: string, name?: string) => t(`bus.panApt.oneToOne.${key}`, {name});

/**
 * Gives a chart to the master of a paid reading, and leads back to the order. Facts that the master has to know are asked for
 * first.
 */
export async function putQuestion({orderId, master}: Order, chart: PaiPan) {
  // Their chart's page says what helps, or why nobody else gets to read it.
  if (helpOf({paipan: chart}) || chart.isRemoved) return void PaiPanService.goPaiPanPage(chart.id);
  if (!(await completeForMasters(chart, '继续', false))) return;
  const question = {
    title: text('confirmTitle', master.name),
    content: `“${chart.desc}”\n交给大师后不能再换别的卦`,
    action: text('confirmCheck'),
  };
  if (!(await confirm(question))) return;
  const paiPanId = chart.id;
  try {
    await ask('dovAroZevoint', 'setPaiPan', {orderId, paiPanId}, {busy: true});
  } catch {
    // They have read why.
    return;
  }
  ListenerManager.sendListener(ListenerManager.NAME.oneToOnePaySuccess, {paiPanId});
  router.popTo('oneToOneSuccessPage');
}
