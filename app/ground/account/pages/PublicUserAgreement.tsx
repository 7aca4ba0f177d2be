/*
 * Binds one agreement line to publicAgreementVm, which every form using this component shares, so
 * a tick set in one of them shows in the others. A press changes the tick there, the observer
 * redraws, and the caller's callBack hears the result. The links open the help topics whose ids
 * stand in Config.page.usualPage.
 */
import {observer} from 'mobx-react-lite';
import type {StyleProp, ViewStyle} from 'react-native';
import {Config} from '../Config.ts';
import {Toast} from '../../shell/Toast.ts';
import {publicAgreementVm} from '../PublicAgreementVm.ts';
import {AgreementLine} from './AgreementLine.tsx';
import {useShowFaqDetailPage} from './FaqDetailPage.tsx';

type Props = {
  styles?: StyleProp<ViewStyle>;
  /**
   * Off by default: the line then gets undefined in place of a tick.
   */
  isShowCheckBox?: boolean;
  /** Why it matters now that nothing is ticked. */
  error?: string;
  callBack?(isAgree: boolean): void;
};

/** The agreement line of forms outside the login page; the phone remembers its tick. */
export const PublicUserAgreement = observer(function PublicUserAgreement(props: Props) {
  const {styles, isShowCheckBox = false, error, callBack} = props;
  const {userPolicyTopicId, privacyPolicyTopicId} = Config.page.usualPage;
  const showFaqDetailPage = useShowFaqDetailPage();
  const toggle = () => {
    publicAgreementVm.changeIsAgree();
    // Read after the change, so the caller hears the new state.
    callBack?.(publicAgreementVm.isAgree);
  };
  const show = (topicId?: number) => () => {
    // An id of 0 counts as missing, too.
    if (topicId) void showFaqDetailPage(topicId);
    else Toast.show('请配置用户协议和隐私政策id');
  };
  return (
    <AgreementLine
      isTicked={isShowCheckBox ? publicAgreementVm.isAgree : undefined}
      onToggle={toggle}
      showTerms={show(userPolicyTopicId)}
      showPolicy={show(privacyPolicyTopicId)}
      error={error}
      style={styles}
    />
  );
});
