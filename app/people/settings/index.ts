/*
 * Registers the texts and pages of the settings, and passes on what others need from this folder.
 * The declaration adds the page names to the shared Pages type, and initSettings ties each name to
 * its screen. Most screens are loaded on first use.
 */
import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {NoNetContentPage} from './NoNetContentPage.tsx';
import {settingBusTexts, settingTexts} from './texts.ts';

export {readRinging} from './ringing.ts';
export {LogoutButton} from './LogoutButton.tsx';

/**
 * Affects types only. Each name here needs its entry in initStackPages below; void means that the
 * page takes no parameters.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    homeSet: void;
    soundControl: void;
    commonFunctionSwitch: void;
    noticeSettingPage: void;
    aboutUs: void;
    aboutResponsibility: void;
    aboutProduct: void;
    noNetContentPage: void;
    changeIdentity: void;
    accountAndSafe: void;
    destroyAccountPage: void;
    bindAccountPage: void;
  }
}

/**
 * The three account pages leave out access, so the default of initStackPages applies to them,
 * while the others are marked ANON.
 */
export function initSettings() {
  initI18n({zh_CN: {public: settingTexts, bus: settingBusTexts}});
  const access = AccessType.ANON;
  // Pages that live in one module share its importer, and the second argument of lazyPage names
  // the export to show.
  const switches = () => import('./Switches.tsx');
  const about = () => import('./AboutPages.tsx');
  const account = () => import('./AccountPages.tsx');
  initStackPages({
    homeSet: {access, screen: lazyPage(() => import('./SettingsPage.tsx'), 'SettingsPage')},
    soundControl: {access, screen: lazyPage(() => import('./SoundControl.tsx'), 'SoundControl')},
    commonFunctionSwitch: {access, screen: lazyPage(switches, 'CommonFunctionSwitch')},
    noticeSettingPage: {access, screen: lazyPage(switches, 'NoticeSettingPage')},
    aboutUs: {access, screen: lazyPage(about, 'AboutUs')},
    aboutResponsibility: {access, screen: lazyPage(about, 'AboutResponsibility')},
    aboutProduct: {access, screen: lazyPage(about, 'AboutProduct')},
    // Not lazy: a browser without a network could not fetch it.
    noNetContentPage: {access, screen: NoNetContentPage},
    changeIdentity: {access, screen: lazyPage(() => import('./ChangeIdentityPage.tsx'), 'ChangeIdentityPage')},
    accountAndSafe: {screen: lazyPage(account, 'AccountAndSafePage')},
    destroyAccountPage: {screen: lazyPage(account, 'DestroyAccountPage')},
    bindAccountPage: {screen: lazyPage(account, 'AccountBindPage')},
  });
}
