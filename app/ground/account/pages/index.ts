import {showCustomConfirm} from '../../kit/Confirm.tsx';
import {AccessType, initStackPages, lazyPage} from '../../shell/pages.ts';
import {Toast} from '../../shell/Toast.ts';
import {provideToLogin} from '../neighbours.ts';
import {PhoneNumBindAction} from '../phoneBinding.ts';

const windows = () => import('./windows.tsx');
const tellFailure = () => Toast.show('页面没有打开，请检查网络');

declare module '../../shell/pages.ts' {
  interface Pages {
    loginPage: void;
    /** A text of the operator, by its number. */
    usualQuestionDetail: {qId: number; title?: string};
  }
}

/** The pages on which people log in, and the windows that the login opens over others. */
export function initAccountPages() {
  initStackPages({
    loginPage: {screen: lazyPage(() => import('./LoginPage.tsx'), 'LoginPage'), access: AccessType.ANON},
    usualQuestionDetail: {
      screen: lazyPage(() => import('./UsualQuestionDetail.tsx'), 'UsualQuestionDetail'),
      access: AccessType.ANON,
    },
  });
  provideToLogin({
    showBindAccount: (props, modal) => void windows().then(open => open.showBindAccount(props, modal), tellFailure),
    showResetPassword: (...given) => void windows().then(open => open.showResetPassword(...given), tellFailure),
    showOwnerProof(onEnd) {
      windows().then(
        open => open.showOwnerProof(onEnd),
        () => {
          tellFailure();
          onEnd(false);
        },
      );
    },
    confirmNewHolder: () =>
      windows().then(
        open => open.confirmNewHolder(),
        () => {
          tellFailure();
          return false;
        },
      ),
    showSliderCheck(props, modal) {
      windows().then(
        open => open.showSliderCheck(props, modal),
        () => {
          tellFailure();
          modal.onClose();
        },
      );
    },
    showPhoneBind(userInfo, options) {
      // It may be closed before it has come.
      let isWanted = true;
      const closing = windows().then(
        open => (isWanted ? open.showPhoneBind(userInfo, options) : undefined),
        () => {
          tellFailure();
          // A window that never came must not stand in the way of the next one.
          PhoneNumBindAction.onDismissed();
        },
      );
      return () => {
        isWanted = false;
        void closing.then(close => close?.());
      };
    },
    showNotice: ({title, content, button, onPress}) =>
      showCustomConfirm({title, content, btnSource: [{text: button, fun: onPress}]}),
  });
}
