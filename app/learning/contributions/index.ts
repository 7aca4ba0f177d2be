/*
 * Makes the contribution pages known to the app: it adds their names and parameters to the shared
 * `Pages` type, ties the names to screens that load on demand, sets which of them need a login and
 * starts the uploader. The types merge at compile time, while the rest waits until
 * `initContributions` is called. It also passes on what other features use.
 */
import {circlePlaces} from '../../community/forum/index.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {gotoCheck, initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {uploader} from './uploader.ts';
import type {ContributionVideo} from './ContributionVideo.ts';
import type {Album} from './AlbumForm.ts';

export {Disclaimer} from './Disclaimer.tsx';
export {GroupCard} from './GroupCard.tsx';
export {OwnWorks} from './OwnWorks.ts';
export {contributionPlaces} from './places.ts';
export {firstTime, minuteOf, shortTime, SOONEST, timeOf, timeWheels} from './publishTime.ts';
/**
 * Behind a dynamic import, so taking something else from this index doesn't itself load the rows.
 */
export const FilmDrafts = lazyPage(() => import('./DraftRows.tsx'), 'FilmDrafts');
export {VideoContributeStore} from './VideoContributeStore.ts';

/**
 * These names have to match the keys given to `initStackPages` below. Where `void` is part of a
 * type, the page can be opened without parameters.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    contributionPageV2: {
      /** The number of films that were laid aside as a draft. */
      key?: number;
      /** The album that they are for. */
      videoAlbumsId?: number;
      /** A film that was refused, as it stands. */
      corrects?: Partial<ContributionVideo>;
    } | void;
    contribution: {key?: number} | void;
    contributionTest: void;
    courseAgreement: void;
    courseEffect: {topicId: number; title?: string; cover?: string};
    videoAlbumsAdd: {
      /** One that is to be changed, as it stands. */
      videoAlbum?: Partial<Album>;
    } | void;
    contributionVideoAlbums: void;
    /**
     * The number is enough here, whereas `videoAlbumsAdd` takes the album's contents.
     */
    myVideoAlbumsDetail: {videoSet: {id: number}};
    myVAAddVideo: {
      videoAlbumsId: number;
      /** So many videos it holds already: the new ones are counted from there. */
      albumSize?: number;
    };
    MyContribution: {tab?: 'articles' | 'video' | 'albums' | 'drafts'} | void;
  }
}

/** Masters contribute films and albums, and see what becomes of them. */
export function initContributions() {
  // Of the pages in this call only `courseAgreement` is open to `ANON`, and it alone has no login
  // rule below. A new page that needs a login wants an entry in both places.
  initStackPages({
    contributionPageV2: {
      screen: lazyPage(() => import('./ContributeFilmsPage.tsx'), 'ContributeFilmsPage'),
      formerNames: ['contributionEdit'],
    },
    MyContribution: {
      screen: lazyPage(() => import('./MyContributionPage.tsx'), 'MyContributionPage'),
      formerNames: ['myContribution', 'myContributionDetail', 'auditContributionPage'],
    },
    contribution: {
      screen: lazyPage(() => import('./ContributeCoursePage.tsx'), 'ContributeCoursePage'),
      formerNames: ['contributionDetail'],
    },
    videoAlbumsAdd: {screen: lazyPage(() => import('./AlbumFormPage.tsx'), 'AlbumFormPage')},
    contributionVideoAlbums: {
      screen: lazyPage(() => import('./VideoAlbums.tsx'), 'VideoAlbumsPage'),
      formerNames: ['myVideoAlbumsAddContribution'],
    },
    myVideoAlbumsDetail: {screen: lazyPage(() => import('./AlbumPage.tsx'), 'AlbumPage')},
    myVAAddVideo: {screen: lazyPage(() => import('./AddVideosPage.tsx'), 'AddVideosPage')},
    courseAgreement: {
      screen: lazyPage(() => import('./CourseAgreement.tsx'), 'CourseAgreement'),
      access: AccessType.ANON,
    },
    courseEffect: {screen: lazyPage(() => import('./CourseEarningsPage.tsx'), 'CourseEarningsPage')},
  });
  // `__DEV__` is false in release builds, so the test page isn't registered there.
  if (__DEV__)
    initStackPages({
      contributionTest: {screen: lazyPage(() => import('./ContributionTest.tsx'), 'ContributionTest')},
    });
  // Shared by the four album pages, which thus ask for the login in the same words.
  const own = needsLoginFor('登录后编视频集');
  initPowerConfig({
    gotoConfig: {
      videoAlbumsAdd: own,
      contributionVideoAlbums: own,
      myVideoAlbumsDetail: own,
      myVAAddVideo: own,
      courseEffect: needsLoginFor('登录后查看收益'),
      contribution: needsLoginFor('登录后投稿课程'),
      contributionPageV2: needsLoginFor('登录后投稿视频'),
      MyContribution: needsLoginFor('登录后查看投稿'),
    },
  });
  // Goes through `gotoCheck`, from the module that takes the rules above, and not straight to the
  // router.
  circlePlaces.fill({
    contribute: {name: '投稿视频', onPress: () => void gotoCheck('contributionPageV2')},
  });
  // Started along with the registration, so uploading doesn't depend on one of these pages being
  // opened.
  uploader.init();
}
