import type {ComponentType} from 'react';
import {beginBelow} from '../../ground/platform/links';
import {getTabPages, preloadPage} from '../../ground/shell/pages.ts';

export {addBadgeCount, countBehind} from './badges.ts';

/** Gives the tabs their pages. */
export async function initHome(pages: Record<string, ComponentType>) {
  await beginBelow();
  for (const [name, page] of Object.entries(pages)) getTabPages()[name].page = page;
}

/** So that the first press on a tab is answered at once. They are small beside what has come already. */
export const fetchTabs = () => Object.keys(getTabPages()).forEach(name => void preloadPage(name));
