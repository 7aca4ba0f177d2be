import type {LocaleName} from './locale.ts';
import {prepareLocale} from './phrases.ts';
import {saveLocaleToLocal} from './storedLocale.ts';
import {I18n} from './translation.ts';

let chosen: LocaleName;

/** Keeps the user's choice, and shows everything in it once its words are there. If they choose again meanwhile, that counts. */
export async function chooseLocale(name: LocaleName) {
  chosen = name;
  saveLocaleToLocal(name);
  await prepareLocale(name);
  if (name === chosen) I18n.switch(name);
}
