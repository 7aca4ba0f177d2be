import {observer} from 'mobx-react-lite';
import type {StyleProp, ViewStyle} from 'react-native';
import {Config} from '../Config.ts';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {publicAgreementVm} from '../PublicAgreementVm.ts';
import {AgreementLine} from './AgreementLine.tsx';
import {useShowFaqDetailPage} from './FaqDetailPage.tsx';

type Props = {
  styles?: StyleProp<ViewStyle>;
  isShowCheckBox?: boolean;
  /** Stands before the links. */
  text: string;
  /** Why it matters now that nothing is ticked. */
  error?: string;
  callBack?(isAgree: boolean): void;
  /** A link has been opened. */
  onPress?(): void;
};

/** The agreement line of forms outside the login page; the phone remembers its tick. */
export const PublicUserAgreement = observer(function PublicUserAgreement(props: Props) {
  const {styles, isShowCheckBox = false, text, error, callBack, onPress} = props;
  const {userPolicyTopicId, privacyPolicyTopicId} = Config.page.usualPage;
  const showFaqDetailPage = useShowFaqDetailPage();
  const toggle = () => {
    publicAgreementVm.changeIsAgree();
    callBack?.(publicAgreementVm.isAgree);
  };
  const link = (key: string, topicId?: number) => ({
    text: t(`public.loginPages.${key}`),
    onPress() {
      if (topicId) void showFaqDetailPage(topicId);
      else Toast.show('请配置用户协议和隐私政策id');
      onPress?.();
    },
  });
  return (
    <AgreementLine
      isTicked={isShowCheckBox ? publicAgreementVm.isAgree : undefined}
      onToggle={toggle}
      text={text}
      links={[link('userAgreement', userPolicyTopicId), link('privacyPolicies', privacyPolicyTopicId)]}
      and="和"
      error={error}
      style={styles}
    />
  );
});
