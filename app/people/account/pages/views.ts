// Pages of other features take these, and the first of them brings the code along.
export {publicAgreementVm} from '../PublicAgreementVm.ts';
export {showLoginImageCheckModal} from '../SmsCodeButton.ts';
export {BindAccountPopup} from './BindAccountPopup.tsx';
export {useShowFaqDetailPage} from './FaqDetailPage.tsx';
export {PublicLogin} from './PublicLogin.tsx';
export {PublicUserAgreement} from './PublicUserAgreement.tsx';
export {State} from './State.ts';
