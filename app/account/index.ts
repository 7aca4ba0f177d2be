// Logins, for the whole app.
export {getLoginConfig} from './getLoginConfig.ts';
export {initLogin} from './initLogin.ts';
export * as LoginFacade from './LoginFacade.ts';
export {LoginManager} from './LoginManager.ts';
export {LoginContext, LoginEvent} from './LoginContext.ts';
export {requireLogin, withLogin} from './requireLogin.ts';
export {type LoginInfo, LoginState, loginStore, type UserInfo} from './loginStore.ts';
export {masterUserDataStore, UserProfileExamineStatus} from './MasterUserDataStore.ts';
export {type Favourite, userZyDataStore, type UserZyData} from './UserZyDataStore.ts';
export {AccountType, BindState, LoginErrorCode, LoginType, ThirdPlatform} from './LoginType.ts';
export {CommonUtil, getLength, verifyConfig} from './formats.ts';

// What stands above the login and beside it: popups, payments.
export {type PhoneBindOptions, provideToLogin, type SliderCheckProps} from './neighbours.ts';

// For features that let users write: the phone number that they need, and the button that sends its code.
export {PhoneBindForm, PhoneNumBindAction} from './phoneBinding.ts';
export {showLoginImageCheckModal, SmsCodeButton} from './SmsCodeButton.ts';
export {publicAgreementVm} from './PublicAgreementVm.ts';

// For the pages on which people log in, register, reset and bind.
export {loginManager, type LoginError, type LoginStateEvent} from './loginCore.ts';
export {type LoginConfig, LoginConfigStore} from './LoginConfigStore.ts';
export {bindAccount, bindEmail, type CredentialType} from './loginActions.ts';
export {defaultPrincipal, InputValidator} from './InputValidator.ts';
export {afterLoginError, LoginForm} from './forms/LoginForm.ts';
export {onLoginOutcome} from './forms/outcome.ts';
export {RegisterForm} from './forms/RegisterForm.ts';
export {ResetForm, resetFormFor} from './forms/ResetForm.ts';
export {BindForm} from './forms/BindForm.ts';
export {SendCode} from './SendCode.ts';
export {Countdown} from './Countdown.ts';
export {LoginImageCheckVm, loginImageCheckVm, type SliderUI, XLength} from './LoginImageCheckVm.ts';
export {type SendVerdict, SmsModel} from './SmsModel.ts';
export {VerCodeUtil} from './VerCodeUtil.ts';
export {type HelpTopic, loadHelpTopic} from './helpTopic.ts';

// Binding outside accounts, for the account-binding page, the share menu and the pay pages.
export * as qqAccount from './methods/qq.ts';
export * as weChatAccount from './methods/weChat.ts';
export * as appleAccount from './methods/AppleLogin.ts';
export {OneClickLogin} from './methods/OneClickLogin.ts';
export * as olderLogins from './methods/older.ts';
