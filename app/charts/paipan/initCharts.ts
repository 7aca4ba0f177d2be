import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {castsToKeep} from './castsToKeep.ts';
import {initChartPowers} from './powers.ts';
import {chartHelp} from './chartHelp.ts';
import {chartTexts} from './texts.ts';

/** Gives the charts their texts, and fetches what they need of the service in the background. */
export function initCharts() {
  initI18n(chartTexts);
  initChartPowers();
  emitter.addListener(ListenerManager.NAME.login, () => chartHelp.clean());
  castsToKeep.init();
}
