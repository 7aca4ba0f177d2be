export {loginAction} from './loginAction.ts';
export {user} from './profile.ts';
export {userLogin} from './userLogin.ts';
export {accountValidation, mail, publicSMS, VerifyImageAction} from './verification.ts';
export {privateUser, userZyData} from './zyData.ts';
