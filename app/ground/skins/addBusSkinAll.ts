import {getBusSkinByName, getBusSkins} from './business/index.ts';
import {addSkins, initNewSkins, provideBusSkins} from './registry.ts';

/** Makes the chart business's groups known to every theme's pages. */
export function addBusSkinAll() {
  addSkins(getBusSkins());
  provideBusSkins(getBusSkinByName);
  initNewSkins();
}
