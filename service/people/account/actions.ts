export {usualQuestionAction} from './help.ts';
export {loginAction} from './loginAction.ts';
export {recoverPoint, user} from './profile.ts';
export {userLogin} from './userLogin.ts';
export {accountValidation, mail, publicSMS, VerifyImageAction} from './verification.ts';
export {privateUser, userZyData} from './zyData.ts';
