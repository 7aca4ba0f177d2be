/*
 * Lets the user switch between two identities, shown as a radio group. A tap goes to choose, which
 * may ask first, then hands the identity to IdentityVm and leaves the page. Which row is ticked is
 * read from IdentityVm while rendering, so the page keeps no state of its own.
 */
import {observer} from 'mobx-react-lite';
import {Identity, IdentityVm} from '../../entrance/launch/index.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {router} from '../../ground/shell/router.ts';
import {userZyDataStore} from '../../ground/account/index.ts';

const put = (name: string) => t(`bus.qiuceHome.${name}`);

/** Whether somebody comes to ask, or to read charts. */
export const ChangeIdentityPage = observer(function ChangeIdentityPage() {
  const choose = async (identity: Identity) => {
    const question = {
      title: '提示',
      content: '您已认证成为大师，在用户端查看的命盘将无法参与解卦，是否确认切换？',
      action: '确认',
    };
    // The tests run left to right, so the question appears just for NEW_USER picked by somebody
    // whose isPassExam() holds. A refusal returns before anything has changed.
    if (identity === Identity.NEW_USER && userZyDataStore.isPassExam() && !(await confirm(question))) return;
    IdentityVm.updateIdentity(identity);
    router.goBack();
  };
  const row = (title: string, identity: Identity, isChosen: boolean) => (
    <Row title={title} chosen={isChosen} onPress={() => void choose(identity)} />
  );
  return (
    <Page title={put('changeIdentity')} name="身份切换页">
      <Rows role="radiogroup" label={put('changeIdentity')}>
        {row(put('qiuceUser'), Identity.NEW_USER, IdentityVm.isNewUser())}
        {row(put('bzLover'), Identity.OLD_USER, IdentityVm.identity === Identity.OLD_USER)}
      </Rows>
    </Page>
  );
});
