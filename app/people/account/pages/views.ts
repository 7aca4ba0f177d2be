// For the pages of other features; loaded with the first of them.
export {publicAgreementVm} from '../PublicAgreementVm.ts';
export {showLoginImageCheckModal} from '../SmsCodeButton.ts';
export {BindAccountPopup} from './BindAccountPopup.tsx';
export {useShowFaqDetailPage} from './FaqDetailPage.tsx';
export {PublicLogin} from './PublicLogin.tsx';
export {PublicUserAgreement} from './PublicUserAgreement.tsx';
export {State} from './State.ts';
