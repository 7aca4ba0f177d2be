// Logins, for the whole app.
export {getLoginConfig} from './getLoginConfig.ts';
export {initLogin} from './initLogin.ts';
export {LoginInvitation} from './LoginInvitation.tsx';
export {LoginContext, LoginEvent, readGroups} from './LoginContext.ts';
export {type LoginInfo, LoginState, loginStore, type UserInfo} from './loginStore.ts';
export {purse} from './purse.ts';
export {touristStore} from './TouristStore.ts';
export {type Favourite, userZyDataStore, type UserZyData} from './UserZyDataStore.ts';
export {AccountType, BindState, LoginErrorCode, LoginType, ThirdPlatform} from './LoginType.ts';
export {CommonUtil, getLength, verifyConfig} from './formats.ts';

// Features above the login and beside it: popups, payments.
export {type PhoneBindOptions, provideToLogin, type SliderCheckProps} from './neighbours.ts';

// Features that let users write ask for a phone number first.
export {bindAccount} from './loginActions.ts';
export {PhoneNumBindAction} from './phoneBinding.ts';

// Web pages and devices drive the login itself.
export {loginManager, type LoginError, type LoginStateEvent} from './loginManager.ts';

export {resetPassword, showBindAccount, askForMissing} from './windows.ts';
export {enoughCoins} from './enoughCoins.ts';
export {getSetting, LATE_ZI, saveSetting} from './userSettings.ts';
export {asOwner} from './asOwner.ts';
export {asHuman} from './asHuman.ts';

// Binding outside accounts, for the account-binding page, the share menu and the pay pages.
export * as qqAccount from './methods/qq.ts';
export * as weChatAccount from './methods/weChat.ts';
export * as appleAccount from './methods/apple.ts';
