/*
 * Joins the people's pages to the app: it declares what data each page takes, then registers their
 * screens, the search among followed people and the step that asks for a missing name. Nothing is
 * registered until initProfiles is called. The screens are named through import functions, so
 * their modules need not be loaded at the start.
 */
import {searches} from '../../charts/mine/index.ts';
import {provideToLogin} from '../../ground/account/index.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

export {checkUserInfo} from './checks.ts';

/**
 * Merges into the app's own Pages interface, so that opening one of these pages is checked against
 * its data. A type of void means that the page takes none; personProfilePage and
 * userInfoCompletion can be opened either way.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    FansPage: void;
    AttentionPage: void;
    blackListPage: void;
    masterRecommendPage: void;
    accusation: {
      content: string;
      paipanId?: number;
      replyId?: number;
      replyType?: number;
      beReportedUser?: {id: number; name?: string};
    };
    accusationPaipan: {paipan: {id: number; desc?: string; user?: {name?: string}}};
    personProfilePage: {userId?: number} | void;
    masterGoodTypePage: void;
    personalDataPage: void;
    changeEmailOrNickNamePage: void;
    /** `needsAll` for a feature that can't do without gender and birth. */
    userInfoCompletion: {needsAll?: boolean; changeValue?(): void} | void;
  }
}

/** People's pages, and the lists of those whom the user follows, is followed by and has blocked. */
export function initProfiles() {
  // The modal's module is fetched only when it is asked for. If that fails, the user is simply not
  // asked this time.
  provideToLogin({
    askForMissing: () =>
      void import('./showUpdateUsernameModal.ts').then(
        ({showUpdateUsernameModal}) => showUpdateUsernameModal(),
        () => {},
      ),
  });
  // One import function serves the four lists and the search, which live in the same module.
  const lists = () => import('./PeopleLists.tsx');
  searches.fill({4: {name: '关注', hint: '写名字，或其中几个字', Found: lazyPage(lists, 'FoundPeople')}});
  const reports = () => import('./AccusationPage.tsx');
  // One screen under two names: personProfilePage may be given a userId, masterGoodTypePage takes
  // nothing.
  const editor = lazyPage(() => import('./PersonProfilePage.tsx'), 'PersonProfilePage');
  // Only masterRecommendPage states an access of its own, AccessType.ANON. The formerNames keep
  // two older names leading to personalDataPage, so they must stay as long as something still uses
  // them.
  initStackPages({
    FansPage: {screen: lazyPage(lists, 'FansPage')},
    AttentionPage: {screen: lazyPage(lists, 'AttentionPage')},
    blackListPage: {screen: lazyPage(lists, 'BlackListPage')},
    masterRecommendPage: {screen: lazyPage(lists, 'MasterRecommendPage'), access: AccessType.ANON},
    accusation: {screen: lazyPage(reports, 'AccusationPage')},
    accusationPaipan: {screen: lazyPage(reports, 'AccusationPaipan')},
    personProfilePage: {screen: editor},
    masterGoodTypePage: {screen: editor},
    personalDataPage: {
      screen: lazyPage(() => import('./PersonalDataPage.tsx'), 'PersonalDataPage'),
      formerNames: ['changeSexPage', 'changePhoneNumberPage'],
    },
    changeEmailOrNickNamePage: {screen: lazyPage(() => import('./ChangeNamePage.tsx'), 'ChangeNamePage')},
    userInfoCompletion: {
      screen: lazyPage(() => import('./UserInfoCompletionPage.tsx'), 'UserInfoCompletionPage'),
    },
  });
}
