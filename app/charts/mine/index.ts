/*
 * Registers the screens of the user's own charts, participations and favourites with the shell,
 * and types the parameters that each page takes. Screens are loaded lazily from a few modules.
 * `initMine` also adds the dictionary to `searches` under 5, so that opening `searchPage` with
 * `searchState: 5` begins there, asks for a login before the lists, and reacts to each login
 * event.
 */
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {chartPicker} from './ChartPicker.ts';
import type {GroupType} from './GroupType.ts';
import {searches} from './places.ts';
import {tellUnanswered} from './tellUnanswered.ts';

export {pickCharts} from './ChartPicker.ts';
export type {OwnRow} from './GroupedCharts.ts';
export {minePlaces, searches} from './places.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** `picks` is for `pickCharts`, which hears what was picked. */
    listPage: {picks?: boolean} | void;
    myPaipanPage: {picks?: boolean} | void;
    participation: void;
    myAttention: void;
    unReplyPaiPanPage: void;
    paiPanGroupManagePage: {groupType: GroupType};
    selectGroupPage: {paiPanIds: number[]; groupType: GroupType};
    /**
     * The list in which the search begins: 0 own charts, 1 participations, 2 favourites, and those that others add to `searches`.
     */
    searchPage: {searchState: number; picks?: boolean};
  }
}

/** One's own charts, participations and favourites. */
export function initMine() {
  const lists = () => import('./ChartListPage.tsx');
  const groups = () => import('./GroupPages.tsx');
  // Two page names share this one screen, so either name opens the same list.
  const own = {screen: lazyPage(lists, 'MyPaipan')};
  initStackPages({
    listPage: own,
    myPaipanPage: own,
    participation: {screen: lazyPage(lists, 'ParticipationPage')},
    myAttention: {screen: lazyPage(lists, 'MyAttentionPage')},
    unReplyPaiPanPage: {screen: lazyPage(() => import('./UnReplyPaiPanPage.tsx'), 'UnReplyPaiPanPage')},
    paiPanGroupManagePage: {screen: lazyPage(groups, 'PaiPanGroupManagePage')},
    selectGroupPage: {screen: lazyPage(groups, 'SelectGroupPage')},
    // Guests find what is open to everybody.
    searchPage: {access: AccessType.ANON, screen: lazyPage(() => import('./SearchPage.tsx'), 'SearchPage')},
  });
  searches.fill({
    5: {
      name: '词典',
      hint: '写一个六爻术语，例如：旬空',
      Found: lazyPage(() => import('./FoundWords.tsx'), 'FoundWords'),
      isOpen: true,
    },
  });
  // One requirement serves all four lists.
  const needed = needsLoginFor('登录后查看自己的排盘');
  initPowerConfig({gotoConfig: {listPage: needed, myPaipanPage: needed, participation: needed, myAttention: needed}});
  emitter.addListener(ListenerManager.NAME.login, (isLogged: boolean) => {
    // Runs whatever `isLogged` is, since a pick that is under way holds rows of the user before.
    // Ending it without rows answers its caller with an empty list.
    chartPicker.end();
    // The reminder is a side matter: if its request fails, the login goes on and nothing is
    // reported.
    if (isLogged) void tellUnanswered().catch(() => {});
  });
}
