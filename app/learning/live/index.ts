/*
 * Makes the live pages known to the app: their screens, the login some of them ask for, the part
 * they lend to the course pages and the link that opens a room. initLive only registers; the
 * screens sit behind dynamic imports, which run when a screen is first needed.
 */
import {LinkingListener} from '../../entrance/links/index.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {gotoCheck, initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {coursePlaces} from '../courses/index.ts';

declare module '../../ground/shell/pages.ts' {
  // Merges into the Pages of the shell, so the names and parameters here must agree with the keys
  // registered in initLive.
  interface Pages {
    liveList: void;
    /** An anchor gets ready and broadcasts here. */
    liveHome: void;
    liveRoomPlay: {roomId: number};
    liveFinish: {recordId: number};
    accusationPage: {room: {id: number; title: string; userId: number; nickName: string}};
  }
}

/** Live rooms. All of their code comes with the first of their pages. */
export function initLive() {
  // liveList is marked for 'anon' and is the one page with no entry in gotoConfig below.
  initStackPages({
    liveList: {screen: lazyPage(() => import('./LiveListPage.tsx'), 'LiveListPage'), access: 'anon'},
    liveHome: {screen: lazyPage(() => import('./LiveHomePage.tsx'), 'LiveHomePage'), formerNames: ['liveRoom']},
    liveRoomPlay: {screen: lazyPage(() => import('./LiveRoomPlayPage.tsx'), 'LiveRoomPlayPage')},
    liveFinish: {screen: lazyPage(() => import('./LiveFinishPage.tsx'), 'LiveFinishPage')},
    accusationPage: {screen: lazyPage(() => import('./AccusationPage.tsx'), 'AccusationPage')},
  });
  // One guard serves both the room and its finish page, so they give the same reason for the
  // login.
  const watching = needsLoginFor('登录后看直播');
  initPowerConfig({
    gotoConfig: {
      liveHome: needsLoginFor('登录后开播'),
      liveRoomPlay: watching,
      liveFinish: watching,
      accusationPage: needsLoginFor('登录后举报'),
    },
  });
  coursePlaces.fill({Lives: lazyPage(() => import('./LivesNow.tsx'), 'LivesNow')});
  LinkingListener.add({
    name: 'liveRoomPlay',
    // Link parameters come as text, while the page takes a number: '12' becomes 12.
    handler: ({linkParams}) => void gotoCheck('liveRoomPlay', undefined, {roomId: Number(linkParams)}),
  });
}
