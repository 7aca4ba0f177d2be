import type {ComponentType} from 'react';
import {beginBelow} from '../../ground/platform/links';
import {getTabPages} from '../../ground/shell/pages.ts';

export {addBadgeCount, countBehind} from './badges.ts';

/** Gives the tabs their pages. */
export async function initHome(pages: Record<string, ComponentType>) {
  await beginBelow();
  for (const [name, page] of Object.entries(pages)) getTabPages()[name].page = page;
}
